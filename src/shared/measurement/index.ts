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
export {getCalorieIntake} from './calorieIntake';
export {getYAxisLabels, useXAxisLabels} from './chartAxes';
/** Stored weights and lengths for the eye, with one decimal. */
export {useConverter} from './converter';
export {MeasurementListItem} from './MeasurementListItem';
export {MeasurementSystemContext, useMeasurementSystem} from './measurementSystem';
export {formatAmount, formatFieldAmount, stripFloatNoise} from './rounding';
export {CircumferenceMetrics, SystemMeasurementMetric} from './systemMetrics';
export {Unit} from './Unit';
export type {LengthUnit, MeasureUnit} from './unitConversion';
/** At full precision, where `convertUnits` rounds. */
export {measureConverter} from './unitConversion';
export {useLengthConverter} from './useLengthConverter';
export {useLocalisedMonthName} from './useLocalisedMonthName';
/** A form's field for a measure. */
export {useMeasurementConverter} from './useMeasurementConverter';
/** Body weights both ways: shown and entered. */
export {useWeightConverter} from './useWeightConverter';
export {WeightDifference} from './WeightDifference';
