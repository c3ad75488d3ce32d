/*
 * Coordinates two stacked sheets through refs owned by the caller. Either ref may be missing or
 * not yet attached, in which case its calls do nothing.
 */
import type {RefObject} from 'react';

import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';

type SheetRef = RefObject<UncontrolledActionSheetHandle | null>;

interface ActivitySheets {
  /** Options for adding entries. */
  allActivitiesSheetRef?: SheetRef;
  /** Workout sessions, opened from the other sheet. */
  newWorkoutSheetRef?: SheetRef;
}

export function useActivityBottomSheet({allActivitiesSheetRef, newWorkoutSheetRef}: ActivitySheets) {
  // Closes both sheets, the upper one first, as the workout sheet opens on top of the other.
  const closeNewWorkoutSheet = () => {
    newWorkoutSheetRef?.current?.close();
    allActivitiesSheetRef?.current?.close();
  };
  return {
    closeNewWorkoutSheet,
    expandGeneralActivitySheet: () => {
      closeNewWorkoutSheet();
      allActivitiesSheetRef?.current?.expand();
    },
    handleLogFitnessWorkoutPress: () => newWorkoutSheetRef?.current?.expand(),
  };
}
