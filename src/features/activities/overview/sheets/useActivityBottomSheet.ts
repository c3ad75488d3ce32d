import type {RefObject} from 'react';

import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';

type SheetRef = RefObject<UncontrolledActionSheetHandle | null>;

interface ActivitySheets {
  /** Everything that can be added. */
  allActivitiesSheetRef?: SheetRef;
  /** The sessions of the client's workout plans, which open from the other one. */
  newWorkoutSheetRef?: SheetRef;
}

/** Opens and closes a screen's sheets for new entries. */
export function useActivityBottomSheet({allActivitiesSheetRef, newWorkoutSheetRef}: ActivitySheets) {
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
