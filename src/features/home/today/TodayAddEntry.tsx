/*
 * Connects the floating button on Today with the sheet of entries and with the sheets that open
 * from it. Pressing the button expands the entry sheet; choosing an entry then calls a handler
 * that leads to the workout, task or food sheet. The sheets are all mounted next to each other and
 * are opened through refs or through functions from hooks, not by conditional rendering.
 */
import {useRef} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';
import {FreeFormTrackerSheet} from '@/features/activities/overview/sheets/FreeFormTrackerSheet';
import {useActivityBottomSheet} from '@/features/activities/overview/sheets/useActivityBottomSheet';
import {LogMealBottomSheet} from '@/features/nutrition';
import {useTodayScreenClientPlannerTaskBottomSheet} from '@/features/planner';
import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';

import {AddEntryBottomSheet} from '../add-entry/AddEntryBottomSheet';
import {FloatingActionButton} from '../add-entry/FloatingActionButton';
import {useTodayScreenRefresh} from './useTodayScreenRefresh';

/** Today's add button, and the sheets that it leads to. It reads the picked day: it has to stand in Today's store. */
export function TodayAddEntry() {
  const {hasWorkoutPlans} = useTodayScreenRefresh();
  const {enableCheckIn} = useProfileSettings().profileSettings;
  // Each ref has to be attached to its sheet below. Until a sheet is mounted its ref is null,
  // which is why the food handler uses `?.` and does nothing in that case.
  const allActivitiesSheetRef = useRef<UncontrolledActionSheetHandle>(null);
  const newWorkoutSheetRef = useRef<UncontrolledActionSheetHandle>(null);
  const logMealSheetRef = useRef<UncontrolledActionSheetHandle>(null);
  // The hook gets the refs rather than the sheets, so it can control both while this component
  // decides where they are rendered.
  const {expandGeneralActivitySheet, handleLogFitnessWorkoutPress, closeNewWorkoutSheet} = useActivityBottomSheet({
    allActivitiesSheetRef,
    newWorkoutSheetRef,
  });
  // The hook returns a ready element along with its opener. The element has to be rendered below
  // for the opener to have a sheet to show.
  const {openClientPlannerTaskBottomSheet, ClientPlannerTaskBottomSheet} = useTodayScreenClientPlannerTaskBottomSheet();

  return (
    <>
      <FloatingActionButton onPress={expandGeneralActivitySheet} />
      <AddEntryBottomSheet
        ref={allActivitiesSheetRef}
        showCheckinOption={Boolean(enableCheckIn)}
        hasWorkoutPlans={hasWorkoutPlans}
        onLogFitnessWorkoutPress={handleLogFitnessWorkoutPress}
        onScheduleTaskPress={openClientPlannerTaskBottomSheet}
        onLogFoodPress={() => logMealSheetRef.current?.expand()}
      />
      <FreeFormTrackerSheet ref={newWorkoutSheetRef} onClose={closeNewWorkoutSheet} />
      {ClientPlannerTaskBottomSheet}
      <LogMealBottomSheet ref={logMealSheetRef} pageOrScreen="TodayScreen" />
    </>
  );
}
