export {
  MAX_BODY_FAT_IN_PERCENT,
  MAX_BODY_HEIGHT_IN_CM,
  MAX_BODY_WEIGHT_IN_KG,
  MIN_BODY_HEIGHT_IN_CM,
  MIN_BODY_WEIGHT_IN_KG,
  MIN_MEASUREMENT_VALUE,
} from './bodyLimits';
export {
  convertFeetAndInchesToFeet,
  convertFeetToFeetAndInches,
  convertUnits,
  convertValueFromMetric,
  convertValueToMetric,
  getMeasurementUnit,
  MeasurementType,
} from './bodyMeasures';
export {getYAxisLabels, useXAxisLabels} from './chartAxes';
export {getCalorieIntake} from './getCalorieIntake';
export {MeasurementListItem} from './MeasurementListItem';
export {MeasurementSystemContext, useMeasurementSystem} from './measurementSystem';
export {formatAmount, formatFieldAmount, stripFloatNoise} from './rounding';
export {CircumferenceMetrics, SystemMeasurementMetric} from './systemMetrics';
export {Unit} from './Unit';
export type {LengthUnit, MeasureUnit} from './unitConversion';
/** Doesn't round, unlike `convertUnits`. */
export {measureConverter} from './unitConversion';
/** For display: rounds to one decimal. */
export {useConverter} from './useConverter';
export {useLengthConverter} from './useLengthConverter';
export {useLocalisedMonthName} from './useLocalisedMonthName';
/** For form fields. */
export {useMeasurementConverter} from './useMeasurementConverter';
/** Converts in both directions. */
export {useWeightConverter} from './useWeightConverter';
export {WeightDifference} from './WeightDifference';
