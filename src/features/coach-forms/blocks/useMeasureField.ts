import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {type MeasurementType, useMeasurementConverter, useMeasurementSystem} from '@/shared/measurement';
import {useIsFieldLocked} from '@/ui/inputs/FieldLock';

import {getQuestionFirstValue, transformNumberInput} from '../model/answers';
import type {BlockProps, FailureKind} from '../model/blockProps';
import type {FormQuestion} from '../model/form.types';

export interface MeasureQuestionProps extends Pick<BlockProps, 'formData' | 'onQuestionFormDataChanged'> {
  question: FormQuestion;
  error: Partial<Record<FailureKind, true>>;
}

export const getQuestionProps = (
  {formData, onQuestionFormDataChanged, validation}: BlockProps,
  question: FormQuestion,
): MeasureQuestionProps => ({
  question,
  error: validation.questionErrors(question.id),
  formData,
  onQuestionFormDataChanged,
});

/** Field state for a measurement. The field keeps the typed text, the form stores the metric value. */
export function useMeasureField(props: MeasureQuestionProps, measurementType: MeasurementType) {
  const {question, formData, onQuestionFormDataChanged} = props;
  const {id} = question;
  const {measurementSystem} = useMeasurementSystem();
  const storedValue = getQuestionFirstValue(formData[id]) ?? '';
  const converter = useMeasurementConverter(storedValue, measurementSystem, measurementType);
  const {value, unit, setValue, ensureMetricSystem, convertValueToUserMeasurementSystem} = converter;
  const isLocked = useIsFieldLocked();
  const change = (typed: string) => {
    // The form ignores a key press that arrives after the lock, so don't display it either.
    if (isLocked) return;
    const text = typed.replace(/\s/g, '');
    setValue(text);
    onQuestionFormDataChanged(id, [ensureMetricSystem(text)]);
  };
  return {
    ...converter,
    isLocked,
    change,
    input: {
      value,
      onChangeText: change,
      endAdornment: unit,
      keyboardType: 'decimal-pad',
      returnKeyType: 'done',
      isErroring: hasInvalidNumber(props),
    } as const,
    formatLimit: (metricValue: number) =>
      `${formatLocaleNumber(Number(convertValueToUserMeasurementSystem(String(metricValue))))} ${unit}`,
  };
}

interface Limits {
  min?: string;
  max: string;
}

/** Don't show a missing answer as an error before the client has entered anything. */
export const isNotYetAnswered = ({question, formData, error}: MeasureQuestionProps) =>
  Boolean(error.required) && !formData[question.id];

export function useErrorMessage() {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.validation.error'});
  return (question: MeasureQuestionProps, limits: Limits) => {
    const {min, max, required} = question.error;
    if (max) return t('max_value', {value: limits.max});
    if (min && limits.min) return t('min_value', {value: limits.min});
    return required && !isNotYetAnswered(question) ? t('required') : undefined;
  };
}

/** Also true for errors without a message, which only change the field's colour. */
export const hasInvalidNumber = ({question, formData, error}: MeasureQuestionProps) =>
  Boolean(error.min) || Number.isNaN(transformNumberInput(formData[question.id]));
