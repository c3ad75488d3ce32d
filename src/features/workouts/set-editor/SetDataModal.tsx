import type {RepType} from '@/api/schemaTypes.generated';
import type {PlannedReps, PlannedWeight} from '@/shared/workouts';

export interface SetDataModalProps {
  visible: boolean;
  onSave: (values: {reps: number; weight: number}) => void;
  onClose: () => void;
  /** Of the round, from 1. */
  setNumber: number;
  reps: PlannedReps;
  weight?: PlannedWeight | null;
  /** The last time's. */
  previous?: {repsDone?: number | null; weight?: number | null} | null;
  coachPlannedValue?: {reps?: PlannedReps | null; weight?: PlannedWeight | null} | null;
  /** What a "max" counts here. */
  maxRepetitionType?: RepType | null;
}

export const SetDataModal = (_props: SetDataModalProps) => null;
