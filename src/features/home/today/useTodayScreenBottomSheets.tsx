/*
 * Builds the sheets of Today's add button as one element and returns it together with the function
 * that opens them. The caller has to render that element, since the refs stay null until the
 * sheets are mounted. The add sheet is the hub: its callbacks lead on to the workout tracker, the
 * planner task sheet or the meal sheet.
 */
import {useRef} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';
import {FreeFormTrackerSheet} from '@/features/activities/overview/sheets/FreeFormTrackerSheet';
import {useActivityBottomSheet} from '@/features/activities/overview/sheets/useActivityBottomSheet';
import {LogMealBottomSheet} from '@/features/nutrition';
import {useTodayScreenClientPlannerTaskBottomSheet} from '@/features/planner';
import type {UncontrolledActionSheetHandle} from '@/shared/action-sheet';

import {AddEntryBottomSheet} from '../add-entry/AddEntryBottomSheet';

/** The sheets behind Today's add button. They read the selected day, so render them inside `todayScreenStore`. */
export function useTodayScreenBottomSheets({hasWorkoutPlans}: {hasWorkoutPlans: boolean}) {
  const {enableCheckIn} = useProfileSettings().profileSettings;
  const allActivitiesSheetRef = useRef<UncontrolledActionSheetHandle>(null);
  const newWorkoutSheetRef = useRef<UncontrolledActionSheetHandle>(null);
  const logMealSheetRef = useRef<UncontrolledActionSheetHandle>(null);
  // The hook works on the sheets through these refs, so each ref must also be given to its
  // matching sheet below.
  const {expandGeneralActivitySheet, handleLogFitnessWorkoutPress, closeNewWorkoutSheet} = useActivityBottomSheet({
    allActivitiesSheetRef,
    newWorkoutSheetRef,
  });
  const {openClientPlannerTaskBottomSheet, ClientPlannerTaskBottomSheet} = useTodayScreenClientPlannerTaskBottomSheet();

  // This is an element, not a component. A component defined inside the hook would have a new type
  // on each render, so React would remount the sheets and lose their state.
  const TodayScreenBottomSheets = (
    <>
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
  return {openBottomSheets: expandGeneralActivitySheet, TodayScreenBottomSheets};
}
