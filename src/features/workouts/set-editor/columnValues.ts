import {parseNumberInput} from '@/shared/form';

export type ColumnType = 'reps' | 'weight';

/** Up to the next quarter, which is as fine as plates and machines get. */
export const roundInput = (value: number) => Math.ceil(4 * value) / 4;

/** A converted value has more decimals than a column has room for. It keeps them until the client chooses another one. */
export function roundForColumn(value: number, type: ColumnType) {
  const steps = type === 'weight' ? 4 : 100;
  return Math.round(steps * value) / steps;
}

interface TypedColumn {
  type: ColumnType;
  /** Distances and minutes take any fraction; other reps take none. */
  isDecimalReps?: boolean;
  /** The weight is a percentage of the one-repetition maximum. */
  is1RMUnit?: boolean;
}

/** The number that a typed text begins with, 0 where there is none. */
export function readTyped(text: string, {type, isDecimalReps = false, is1RMUnit = false}: TypedColumn) {
  const typed = parseNumberInput(text, {ignoresRest: true, hasThousandths: type === 'weight' || isDecimalReps}) || 0;
  if (type === 'reps') return Math.abs(isDecimalReps ? typed : Math.trunc(typed));
  const weight = Math.abs(roundInput(typed));
  return is1RMUnit ? Math.min(100, weight) : weight;
}

/** Where a wheel's numbers begin that goes down from `value` by that many at most. */
export const getFirstNumber = (value: number, steps: number) => Math.max(0, Math.floor(value) - steps);

interface WheelNumbers {
  first: number;
  /** The last one is the next whole number from here. */
  maxValue: number;
  /** Stands among them also as a fraction. */
  selected: number;
}

export function getWheelNumbers({first, maxValue, selected}: WheelNumbers) {
  const last = Math.ceil(Math.max(maxValue, selected));
  const numbers = Array.from({length: last - first + 1}, (_, step) => first + step);
  if (!Number.isInteger(selected)) numbers.splice(Math.floor(selected) - first + 1, 0, selected);
  return numbers;
}
