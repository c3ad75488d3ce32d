import type {RepType, WeightType} from '@/api/schemaTypes.generated';
import {formatAmount} from '@/shared/measurement';

/** A single number if `upper` is missing. */
interface PlannedRange {
  lower?: number | null;
  upper?: number | null;
}

export interface PlannedWeight {
  type?: WeightType | null;
  range?: PlannedRange | null;
}

export interface PlannedReps {
  /** Distances have the same type in both systems: for imperial users, "kilometer" means miles. */
  type?: RepType | null;
  range?: PlannedRange | null;
}

export interface DoneSet {
  weight?: number | null;
  repType?: RepType | null;
  repsDone?: number | null;
}

export const formatRange = (lower: number, upper: number | null | undefined) =>
  upper ? `${formatAmount(lower)}-${formatAmount(upper)}` : formatAmount(lower);
