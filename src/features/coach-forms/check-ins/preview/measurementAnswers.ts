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
  /** False for what has the same unit everywhere. */
  shouldConvertToUserSystem: boolean;
  locale: string;
}

const ONE_DECIMAL = {maximumFractionDigits: 1};

/** Stored measures in words, in the unit of `system`. They are rounded once, so that a weight reads the same everywhere. */
export function measurementValueConverter(system: MeasurementSystem, measurementType: MeasurementType) {
  const convert = (value: number, precision = 2) => convertValueFromMetric(value, {system, measurementType, precision});
  return {
    convert,
    convertWithLabel: (value: number, locale: string) =>
      `${formatNumber(convert(value, 1), locale)} ${getMeasurementUnit(system, measurementType)}`,
    /** How much more or less it is than the time before. Nothing where nothing was measured then, or nothing has changed. */
    formatDifference({answer, shouldConvertToUserSystem, locale}: DifferenceOptions) {
      const {current, previous} = readValues(answer);
      if (!previous) return undefined;
      const difference = current - previous;
      const size = Math.abs(shouldConvertToUserSystem ? convert(difference, 1) : difference);
      const text = formatNumber(size, locale, ONE_DECIMAL);
      return text === '0' ? '' : `${difference > 0 ? '+' : '-'}${text}`;
    },
  };
}

interface WeightToJudge {
  weightGoalType: WeightGoalType;
  weightGoalTargetInKilograms: number;
  answer: ComparedAnswer;
}

/** The tone of a weight's difference: "surplus" for a step towards the goal, "deficit" for one away from it. */
export function getWeightMeasurementResponseType({
  weightGoalType,
  weightGoalTargetInKilograms: target,
  answer,
}: WeightToJudge) {
  const {current, previous} = readValues(answer);
  if (!previous || weightGoalType === WeightGoalType.Maintenance) return WeightGoalType.Maintenance;
  const isTowardsGoal = current > target ? current < previous : current > previous;
  return current === target || isTowardsGoal ? WeightGoalType.Surplus : WeightGoalType.Deficit;
}

/** The answer to the block's question about one measure. */
export const findAnswer = (answers: readonly (ResponseAnswer | null)[] | null | undefined, metricType: string) =>
  answers?.find(answer => answer?.latestAnswer?.question?.metricType === metricType);
