import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {type MeasurementType, useMeasurementConverter, useMeasurementSystem} from '@/shared/measurement';

import {getQuestionFirstValue, transformNumberInput} from '../model/answers';
import type {BlockProps, FailureKind} from '../model/blockProps';
import type {FormQuestion} from '../model/form.types';

export interface MeasureQuestionProps extends Pick<BlockProps, 'formData' | 'onQuestionFormDataChanged'> {
  question: FormQuestion;
  /** What is wrong with its answer. */
  error: Partial<Record<FailureKind, true>>;
}

/** What one of the block's questions is given. */
export const getQuestionProps = (
  {formData, onQuestionFormDataChanged, validation}: BlockProps,
  question: FormQuestion,
): MeasureQuestionProps => ({
  question,
  error: validation.questionErrors(question.id),
  formData,
  onQuestionFormDataChanged,
});

/** The field of a question that asks for a measure: it keeps what was typed, and the answer is metric. */
export function useMeasureField(props: MeasureQuestionProps, measurementType: MeasurementType) {
  const {question, formData, onQuestionFormDataChanged} = props;
  const {id} = question;
  const {measurementSystem} = useMeasurementSystem();
  const storedValue = getQuestionFirstValue(formData[id]) ?? '';
  const converter = useMeasurementConverter(storedValue, measurementSystem, measurementType);
  const {value, unit, setValue, ensureMetricSystem, convertValueToUserMeasurementSystem} = converter;
  const change = (typed: string) => {
    const text = typed.replace(/\s/g, '');
    setValue(text);
    onQuestionFormDataChanged(id, [ensureMetricSystem(text)]);
  };
  return {
    ...converter,
    change,
    /** For the kit's `Input`. */
    input: {
      value,
      onChangeText: change,
      endAdornment: unit,
      keyboardType: 'decimal-pad',
      returnKeyType: 'done',
      isErroring: isWrongNumber(props),
    } as const,
    /** A limit in the client's unit. */
    describe: (metricValue: number) =>
      `${formatLocaleNumber(Number(convertValueToUserMeasurementSystem(String(metricValue))))} ${unit}`,
  };
}

interface Limits {
  min?: string;
  max: string;
}

/** That an answer is missing is no fault before anything was entered. */
export const isStillToCome = ({question, formData, error}: MeasureQuestionProps) =>
  Boolean(error.required) && !formData[question.id];

/** Gives the words for what is wrong with a number. */
export function useErrorMessage() {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.validation.error'});
  return (question: MeasureQuestionProps, limits: Limits) => {
    const {min, max, required} = question.error;
    if (max) return t('max_value', {value: limits.max});
    if (min && limits.min) return t('min_value', {value: limits.min});
    return required && !isStillToCome(question) ? t('required') : undefined;
  };
}

/** Whether a number holds the client back, though no message says so: the field shows it by its colour. */
export const isWrongNumber = ({question, formData, error}: MeasureQuestionProps) =>
  Boolean(error.min) || Number.isNaN(transformNumberInput(formData[question.id]));
