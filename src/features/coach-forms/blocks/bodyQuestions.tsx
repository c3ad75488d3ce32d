/*
 * Renders the weight, body fat and sex fields of a form, along with a wrapper of just under half
 * the width and a hint for required answers. The fields read the first value stored under their
 * question's id and report a change as a one-element array of text, so the answers live in the
 * form. Weight goes through useMeasureField, because it's typed in the user's unit but stored in
 * metric. Body fat and sex have no unit to convert and talk to the form directly.
 */
import type {ReactNode} from 'react';

import {formatDecimal, formatPercent, useMobileTranslation} from '@/i18n';
import {
  MAX_BODY_FAT_IN_PERCENT,
  MAX_BODY_WEIGHT_IN_KG,
  MeasurementType,
  MIN_BODY_WEIGHT_IN_KG,
} from '@/shared/measurement';
import {Input, Select, Stack, Text} from '@/ui';

import {getQuestionFirstValue} from '../model/answers';

import {
  hasInvalidNumber,
  isNotYetAnswered,
  type MeasureQuestionProps,
  useErrorMessage,
  useMeasureField,
} from './useMeasureField';

export const QuestionWrapper = ({children}: {children: ReactNode}) => (
  <Stack w="48%" mb="$12">
    {children}
  </Stack>
);

export function RequiredHint(props: MeasureQuestionProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.validation.error'});
  // Takes turns with the error message: the hint shows while nothing is stored, the error
  // afterwards. A cleared field stores [''], which counts as touched, so the hint gives way to the
  // error.
  if (!isNotYetAnswered(props)) return null;
  return (
    <Text variant="caption1" color="$textSecondary" mt="$4">
      {t('required')}
    </Text>
  );
}

export function WeightQuestion(props: MeasureQuestionProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.physiology'});
  const {input, formatLimit} = useMeasureField(props, MeasurementType.BodyWeight);
  const getErrorMessage = useErrorMessage();
  return (
    <>
      <Input
        {...input}
        label={t('weight')}
        errorMessage={getErrorMessage(props, {
          min: formatLimit(MIN_BODY_WEIGHT_IN_KG),
          max: formatLimit(MAX_BODY_WEIGHT_IN_KG),
        })}
      />
      <RequiredHint {...props} />
    </>
  );
}

/**
 * Stores a decimal point whatever the keyboard offers: "24,5 " becomes "24.5". No lower limit is
 * passed on, so a value that is too low turns the field red without a text.
 */
export function FatPercentageQuestion(props: MeasureQuestionProps) {
  const {question, formData, onQuestionFormDataChanged} = props;
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.physiology'});
  const getErrorMessage = useErrorMessage();
  return (
    <>
      <Input
        label={t('fat_percentage')}
        value={formatDecimal(getQuestionFirstValue(formData[question.id]) ?? '')}
        onChangeText={text => onQuestionFormDataChanged(question.id, [text.trim().replaceAll(',', '.')])}
        endAdornment="%"
        keyboardType="numeric"
        returnKeyType="done"
        isErroring={hasInvalidNumber(props)}
        errorMessage={getErrorMessage(props, {max: formatPercent(MAX_BODY_FAT_IN_PERCENT)})}
      />
      <RequiredHint {...props} />
    </>
  );
}

/** Answers contain the number as text. */
export enum Sex {
  Female = 1,
  Male = 2,
}

export function SexQuestion({
  question: {id},
  formData,
  onQuestionFormDataChanged,
}: Omit<MeasureQuestionProps, 'error'>) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks'});
  return (
    <Select
      label={t('physiology.gender.title')}
      placeholder={t('input.select')}
      options={[
        {label: t('physiology.gender.female'), value: String(Sex.Female)},
        {label: t('physiology.gender.male'), value: String(Sex.Male)},
      ]}
      value={getQuestionFirstValue(formData[id])}
      onChange={sex => onQuestionFormDataChanged(id, [sex])}
    />
  );
}
