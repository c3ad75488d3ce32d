import {MeasurementSystem, TrackingGoalDisplayUnitType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {measureConverter} from '@/shared/measurement/unitConversion';

const {H, Kcal, Km, M, Mi, Min, S, Steps} = TrackingGoalDisplayUnitType;

const getDistanceUnit = (measurementSystem: MeasurementSystem | null | undefined) =>
  measurementSystem === MeasurementSystem.Metric ? Km : Mi;

/** The units that a goal of the type can be set in; none before there is a type. */
export function getValidGoalUnits(
  measurementSystem: MeasurementSystem | null | undefined,
  goalType?: TrackingGoalType | null,
): TrackingGoalDisplayUnitType[] {
  switch (goalType) {
    case TrackingGoalType.Steps:
      return [Steps];
    case TrackingGoalType.ActiveTime:
      return [Min, H];
    case TrackingGoalType.CaloriesBurned:
      return [Kcal];
    case TrackingGoalType.Running:
    case TrackingGoalType.Walking:
    case TrackingGoalType.Cycling:
      return [getDistanceUnit(measurementSystem), Min, H];
    default:
      return [];
  }
}

/** In what the server keeps the targets that are shown in another unit. */
const storedUnits = {[Km]: M, [Mi]: M, [H]: S, [Min]: S} as const;
const isConverted = (unit: TrackingGoalDisplayUnitType): unit is keyof typeof storedUnits => unit in storedUnits;

interface Target {
  target: number;
  displayUnit: TrackingGoalDisplayUnitType;
}

export const convertGoalInputToSI = <Values extends Target>(values: Values): Values => {
  const {target, displayUnit} = values;
  if (!isConverted(displayUnit)) return values;
  return {...values, target: Number(measureConverter(target, displayUnit, storedUnits[displayUnit]).toFixed(2))};
};

export const convertGoalTargetToDisplayUnit = ({target, displayUnit}: Target) =>
  isConverted(displayUnit)
    ? Number(measureConverter(target, storedUnits[displayUnit], displayUnit).toFixed(2))
    : target;

/** A stored target as its form shows it: a distance in the client's own unit, whatever unit it was set in. */
export function readStoredTarget(
  {target, displayUnit}: Target,
  measurementSystem: MeasurementSystem | null | undefined,
): Target {
  const isDistance = displayUnit === M || displayUnit === Km || displayUnit === Mi;
  const shownUnit = isDistance ? getDistanceUnit(measurementSystem) : displayUnit;
  return {target: convertGoalTargetToDisplayUnit({target, displayUnit: shownUnit}), displayUnit: shownUnit};
}

/** A target that still reads as it was shown stays as it is stored, which two decimals can't always tell: 6000 s are 1.67 h. */
export const keepStoredTarget = <Values extends Target>(
  values: Values,
  known: {stored: Target; shown: Target} | undefined,
): Values =>
  known?.shown.displayUnit === values.displayUnit && known.shown.target === values.target
    ? {...values, target: known.stored.target, displayUnit: known.stored.displayUnit}
    : convertGoalInputToSI(values);
