/*
 * Asks for the body height, in one field for metric units or in two for feet and inches.
 * `useMeasureField` supplies the value, the unit and the change handler. The imperial variant
 * keeps both typed parts in its own state and reports them as a single number of feet.
 */
import {type ReactNode, useState} from 'react';

import {formatDecimal, formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {parseNumberInput} from '@/shared/form';
import {
  convertFeetAndInchesToFeet,
  convertFeetToFeetAndInches,
  MAX_BODY_HEIGHT_IN_CM,
  MeasurementType,
  MIN_BODY_HEIGHT_IN_CM,
} from '@/shared/measurement';
import {Input} from '@/ui';

import {QuestionWrapper, RequiredHint} from '../blocks/bodyQuestions';
import {type MeasureQuestionProps, useErrorMessage, useMeasureField} from '../blocks/useMeasureField';

interface HeightFieldProps {
  heightConverter: ReturnType<typeof useMeasureField>;
  errorMessage?: string;
  hint: ReactNode;
}

export function HeightQuestion(props: MeasureQuestionProps) {
  const heightConverter = useMeasureField(props, MeasurementType.BodyHeight);
  const {isImperialSystem, formatLimit} = heightConverter;
  const getErrorMessage = useErrorMessage();
  // The two variants are different components, so a change of the unit system mounts a new one,
  // and the parts are split again from the current height.
  const Field = isImperialSystem ? HeightQuestionWithImperialSystem : HeightQuestionWithMetricSystem;
  return (
    <Field
      heightConverter={heightConverter}
      hint={<RequiredHint {...props} />}
      errorMessage={getErrorMessage(props, {
        min: formatLimit(MIN_BODY_HEIGHT_IN_CM),
        max: formatLimit(MAX_BODY_HEIGHT_IN_CM),
      })}
    />
  );
}

function HeightQuestionWithMetricSystem({heightConverter: {input, unit}, hint, errorMessage}: HeightFieldProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.physiology'});
  return (
    <QuestionWrapper>
      <Input
        {...input}
        label={t('height')}
        placeholder={unit}
        endAdornment={input.value && unit}
        errorMessage={errorMessage}
      />
      {hint}
    </QuestionWrapper>
  );
}

/** Rounds a stored height, so that 5 ft 11 in are displayed as entered. */
function splitHeight(height: string) {
  // An empty or unreadable height counts as 0, which leaves both fields empty. 5.916666666667 ft
  // gives about 11.000000000004 in, which is displayed as 11.
  const {feet, inches} = convertFeetToFeetAndInches(parseNumberInput(height) || 0);
  const format = (part: number) => (part ? String(part) : '');
  return {feet: format(feet), inches: format(Number(inches.toFixed(1)))};
}

/**
 * Returns the number at the start of the text: "5,5" gives "5.5", and "11a" gives "11". "5." keeps
 * its point so that typing can go on. Empty text stays empty, while text without a leading digit
 * gives undefined.
 */
const parseLeadingNumber = (text: string) => (text ? text.replace(',', '.').match(/^\d+(\.\d*)?/)?.[0] : '');

const INCHES = 'in';
const MAX_INCHES = 12;

function HeightQuestionWithImperialSystem({heightConverter, hint, errorMessage}: HeightFieldProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.physiology'});
  const {value: height, unit, isLocked, change: onHeightChange, input} = heightConverter;
  // Split only once. Deriving the parts from the height on every change would rewrite the text
  // during typing, such as "11." to "11".
  const [parts, setParts] = useState(() => splitHeight(height));
  const change = (part: keyof typeof parts, text: string | undefined) => {
    // Undefined means unreadable input, which leaves the field as it was. Empty text passes, so a
    // field can be cleared.
    if (text === undefined || isLocked) return;
    const next = {...parts, [part]: text};
    setParts(next);
    // Two empty fields clear the answer instead of storing a height of 0. If only one is empty, it
    // counts as 0.
    const isEmpty = !next.feet && !next.inches;
    const totalFeet = convertFeetAndInchesToFeet(Number(next.feet), Number(next.inches));
    // The 12 decimals let the inches survive the round trip: 5 ft 11 in becomes 5.916666666667,
    // while 5.9 would come back as 10.8 in.
    onHeightChange(isEmpty ? '' : formatLocaleNumber(totalFeet, {isGrouped: false, maximumFractionDigits: 12}));
  };
  const changeInches = (text: string) => {
    // 13 becomes 12. Undefined compares as NaN, so it isn't capped and `change` ignores it.
    const inches = parseLeadingNumber(text);
    change('inches', Number(inches) > MAX_INCHES ? String(MAX_INCHES) : inches);
  };
  return (
    <>
      <QuestionWrapper>
        <Input
          label={t('height')}
          placeholder={unit}
          endAdornment={parts.feet && unit}
          value={parts.feet}
          onChangeText={text => change('feet', parseLeadingNumber(text))}
          keyboardType="number-pad"
          isErroring={input.isErroring}
          errorMessage={errorMessage}
        />
        {hint}
      </QuestionWrapper>
      <QuestionWrapper>
        <Input
          // Aligns the field with the one next to it.
          label=" "
          accessibilityLabel={`${t('height')}, ${INCHES}`}
          placeholder={INCHES}
          endAdornment={parts.inches && INCHES}
          value={formatDecimal(parts.inches)}
          onChangeText={changeInches}
          keyboardType="number-pad"
          isErroring={input.isErroring}
        />
      </QuestionWrapper>
    </>
  );
}
