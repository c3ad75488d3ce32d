import {type MeasurementSystem, WeightGoalType} from '@/api/schemaTypes.generated';
import {formatNumber} from '@/shared/formatting';
import {convertValueFromMetric, getMeasurementUnit, type MeasurementType} from '@/shared/measurement';

import type {ResponseAnswer} from './response.types';

type ComparedAnswer = {[Answer in 'latestAnswer' | 'previousAnswer']?: {value?: string | null} | null};

const readValues = ({latestAnswer, previousAnswer}: ComparedAnswer) => ({
  current: Number(latestAnswer?.value ?? 0),
  previous: Number(previousAnswer?.value ?? 0),
});

interface DifferenceOptions {
  answer: ComparedAnswer;
  /** False for units that are the same in both systems, e.g. percent. */
  shouldConvertToUserSystem: boolean;
  locale: string;
}

const ONE_DECIMAL = {maximumFractionDigits: 1};
/** Leaves the rounding to `formatNumber`: `toFixed` would turn 72.35 into 72.3. */
const UNROUNDED = 12;

/**
 * Formats stored measurements in the unit of `system`. Rounds only once, so that a weight looks the same everywhere.
 */
export function measurementValueConverter(system: MeasurementSystem, measurementType: MeasurementType) {
  const convert = (value: number, precision = 2) => convertValueFromMetric(value, {system, measurementType, precision});
  return {
    convert,
    convertWithLabel: (value: number, locale: string) =>
      `${formatNumber(convert(value, UNROUNDED), locale, ONE_DECIMAL)} ${getMeasurementUnit(system, measurementType)}`,
    /**
     * The change since the previous check-in, e.g. "+1.2". Undefined without a previous value, empty if nothing has
     * changed.
     */
    formatDifference({answer, shouldConvertToUserSystem, locale}: DifferenceOptions) {
      const {current, previous} = readValues(answer);
      if (!previous) return undefined;
      const difference = current - previous;
      const size = Math.abs(shouldConvertToUserSystem ? convert(difference, UNROUNDED) : difference);
      const text = formatNumber(size, locale, ONE_DECIMAL);
      return text === '0' ? '' : `${difference > 0 ? '+' : '-'}${text}`;
    },
  };
}

interface WeightChange {
  weightGoalType: WeightGoalType;
  weightGoalTargetInKilograms: number;
  answer: ComparedAnswer;
}

/** `surplus` means progress towards the goal, `deficit` the opposite. */
export function getWeightMeasurementResponseType({
  weightGoalType,
  weightGoalTargetInKilograms: target,
  answer,
}: WeightChange) {
  const {current, previous} = readValues(answer);
  if (!previous || weightGoalType === WeightGoalType.Maintenance) return WeightGoalType.Maintenance;
  const isTowardsGoal = current > target ? current < previous : current > previous;
  return current === target || isTowardsGoal ? WeightGoalType.Surplus : WeightGoalType.Deficit;
}

export const findAnswer = (answers: readonly (ResponseAnswer | null)[] | null | undefined, metricType: string) =>
  answers?.find(answer => answer?.latestAnswer?.question?.metricType === metricType);
