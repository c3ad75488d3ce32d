/*
 * Lists the units of each goal type and converts targets between the form and storage. For
 * editing, toFormTarget produces the displayed target, and keepStoredTarget later compares the
 * submitted values with it. Both directions round to two decimals, so the comparison is what
 * protects an untouched target from drifting.
 */
import {MeasurementSystem, TrackingGoalDisplayUnitType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {measureConverter} from '@/shared/measurement/unitConversion';

const {H, Kcal, Km, M, Mi, Min, S, Steps} = TrackingGoalDisplayUnitType;

/**
 * A missing measurement system gives miles.
 */
const getDistanceUnit = (measurementSystem: MeasurementSystem | null | undefined) =>
  measurementSystem === MeasurementSystem.Metric ? Km : Mi;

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
    // Also covers a type that hasn't been chosen yet.
    default:
      return [];
  }
}

/** The unit in which the server stores a target, by display unit. */
const storedUnits = {[Km]: M, [Mi]: M, [H]: S, [Min]: S} as const;
/**
 * Narrows the unit so that storedUnits can be indexed with it. Units without an entry, such as
 * steps and kcal, are stored as entered.
 */
const isConverted = (unit: TrackingGoalDisplayUnitType): unit is keyof typeof storedUnits => unit in storedUnits;

interface Target {
  target: number;
  displayUnit: TrackingGoalDisplayUnitType;
}

export const convertGoalInputToSI = <Values extends Target>(values: Values): Values => {
  const {target, displayUnit} = values;
  if (!isConverted(displayUnit)) return values;
  // toFixed rounds but returns a string, hence Number. The spread keeps further form values, such
  // as the frequency.
  return {...values, target: Number(measureConverter(target, displayUnit, storedUnits[displayUnit]).toFixed(2))};
};

export const convertGoalTargetToDisplayUnit = ({target, displayUnit}: Target) =>
  isConverted(displayUnit)
    ? Number(measureConverter(target, storedUnits[displayUnit], displayUnit).toFixed(2))
    : target;

export function toFormTarget(
  {target, displayUnit}: Target,
  measurementSystem: MeasurementSystem | null | undefined,
): Target {
  const isDistance = displayUnit === M || displayUnit === Km || displayUnit === Mi;
  // The stored target is in metres for each distance unit, so it can be converted straight to the
  // client's unit: 12,000 m of a km goal become 7.46 mi. The new unit has to be returned with the
  // number, or 7.46 would be read as km.
  const formUnit = isDistance ? getDistanceUnit(measurementSystem) : displayUnit;
  return {target: convertGoalTargetToDisplayUnit({target, displayUnit: formUnit}), displayUnit: formUnit};
}

/**
 * Keeps the stored target if the displayed one hasn't changed. Converting it back could alter it: 6000 s are displayed
 * as 1.67 h, which are 6012 s.
 */
export const keepStoredTarget = <Values extends Target>(
  values: Values,
  initial: {stored: Target; displayed: Target} | undefined,
): Values =>
  initial?.displayed.displayUnit === values.displayUnit && initial.displayed.target === values.target
    ? {...values, target: initial.stored.target, displayUnit: initial.stored.displayUnit}
    : convertGoalInputToSI(values);
