import type {RepType, WeightType} from '@/api/schemaTypes.generated';
import {formatAmount} from '@/shared/measurement';

/** One number, or from one to another. */
interface PlannedRange {
  lower?: number | null;
  upper?: number | null;
}

export interface PlannedWeight {
  type?: WeightType | null;
  range?: PlannedRange | null;
}

export interface PlannedReps {
  /** A distance keeps its type in both systems: a "kilometer" holds miles for those who count in them. */
  type?: RepType | null;
  range?: PlannedRange | null;
}

/** What was done in one place of a workout. */
export interface DoneSet {
  weight?: number | null;
  repType?: RepType | null;
  repsDone?: number | null;
}

export const formatRange = (lower: number, upper: number | null | undefined) =>
  upper ? `${formatAmount(lower)}-${formatAmount(upper)}` : formatAmount(lower);
