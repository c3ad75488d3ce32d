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
  /** Below the first field. */
  hint: ReactNode;
}

/** The client's height: in centimetres, or in feet and inches. */
export function HeightQuestion(props: MeasureQuestionProps) {
  const heightConverter = useMeasureField(props, MeasurementType.BodyHeight);
  const {isImperialSystem, describe} = heightConverter;
  const getErrorMessage = useErrorMessage();
  const Field = isImperialSystem ? HeightQuestionWithImperialSystem : HeightQuestionWithMetricSystem;
  return (
    <Field
      heightConverter={heightConverter}
      hint={<RequiredHint {...props} />}
      errorMessage={getErrorMessage(props, {
        min: describe(MIN_BODY_HEIGHT_IN_CM),
        max: describe(MAX_BODY_HEIGHT_IN_CM),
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

/** The texts of the two fields. A stored height is rounded, so that 5 ft 11 in come back as they were entered. */
function splitHeight(height: string) {
  const {feet, inches} = convertFeetToFeetAndInches(parseNumberInput(height) || 0);
  const write = (part: number) => (part ? String(part) : '');
  return {feet: write(feet), inches: write(Number(inches.toFixed(1)))};
}

/** The number at the start of a text; nothing for a text that begins with something else. */
const readNumber = (text: string) => (text ? text.replace(',', '.').match(/^\d+(\.\d*)?/)?.[0] : '');

const INCHES = 'in';
const MAX_INCHES = 12;

function HeightQuestionWithImperialSystem({heightConverter, hint, errorMessage}: HeightFieldProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.physiology'});
  const {value: height, unit, change: onHeightChange, input} = heightConverter;
  const [parts, setParts] = useState(() => splitHeight(height));
  const change = (part: keyof typeof parts, text: string | undefined) => {
    if (text === undefined) return;
    const next = {...parts, [part]: text};
    setParts(next);
    const isEmpty = !next.feet && !next.inches;
    const feetInAll = convertFeetAndInchesToFeet(Number(next.feet), Number(next.inches));
    onHeightChange(isEmpty ? '' : formatLocaleNumber(feetInAll, {isGrouped: false, maximumFractionDigits: 12}));
  };
  const changeInches = (text: string) => {
    const inches = readNumber(text);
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
          onChangeText={text => change('feet', readNumber(text))}
          keyboardType="number-pad"
          isErroring={input.isErroring}
          errorMessage={errorMessage}
        />
        {hint}
      </QuestionWrapper>
      <QuestionWrapper>
        <Input
          // Keeps the field on the line of its neighbour.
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
