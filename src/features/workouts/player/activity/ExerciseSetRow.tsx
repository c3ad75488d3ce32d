/*
 * Joins the display of one slot with the two ways to change it, the checkbox and the editor. The
 * values are worked out from the set and the slot on each render, and the row itself remembers
 * just whether the editor is open. Both ways end in onChange: the checkbox passes the new finished
 * state, the editor leaves it out.
 */
import {memo, type Ref, useState} from 'react';
import type {View} from 'react-native';

import {ActivityType, RepType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {findExercisePlannedValue, type RoundState} from '@/shared/workouts';
import {Stack, XStack} from '@/ui';

import {SetDataModal} from '../../set-editor/SetDataModal';
import {getActivityLetter} from '../exercise-card/ActivityLetter';
import {findPreviousPerformance, getSlotValues} from '../slots';
import {isSupersetOrCircuit, type WorkoutSessionSet} from '../workoutSet';
import {ExerciseCheckbox} from './ExerciseCheckbox';
import type {HandleSlotChange} from './ExerciseRound';
import {ExerciseSetDetails} from './ExerciseSetDetails';

const pageOrScreen = 'WorkoutTrackerScreen';

interface ExerciseSetRowProps {
  ref?: Ref<View>;
  workoutSessionSet: WorkoutSessionSet;
  slot: RoundState;
  isActive: boolean;
  /** The default if no weight was planned, entered or lifted last time. */
  previousRoundWeight: number | null | undefined;
  onChange: HandleSlotChange;
}

export const ExerciseSetRow = memo(
  ({ref, workoutSessionSet, slot, isActive, previousRoundWeight, onChange}: ExerciseSetRowProps) => {
    const {t} = useMobileTranslation({keyPrefix: 'workouts'});
    const {trackEvent} = useAnalyticsTracker();
    const [isEditing, setIsEditing] = useState(false);
    const {type, exercises} = workoutSessionSet;
    const {setIndex, exerciseIndex, finished} = slot;
    // The weight of the previous round is passed for the active row alone, so rows further down do
    // not show a guess that may still change.
    const {reps, weight} = getSlotValues(workoutSessionSet, slot, isActive ? previousRoundWeight : undefined);
    const planned = findExercisePlannedValue(workoutSessionSet, exerciseIndex);
    const name = planned?.exercise.name ?? '';
    // A missing number becomes 0, which also keeps the checkbox from starting a timer.
    const repsValue = reps.range?.lower ?? 0;
    // Taken from the first exercise of the set, not from this slot. If that one is "max" too,
    // repetitions are assumed. With a number above 0 the checkbox gets this unit as well, so a
    // timed one opens the timer.
    const firstType = exercises[0]?.reps.type ?? RepType.Repetition;
    // The unit of a "max" set.
    const maxRepetitionType = firstType === RepType.Max ? RepType.Repetition : firstType;

    // With 10 repetitions it reports 10 either way; with 0 it reports 1 when checked and 0 when
    // unchecked.
    const complete = (isCompleted: boolean, value: number) => {
      // A completed set has at least one repetition, except for "max" without a number: there the count is unknown.
      const repsDone = isCompleted && reps.type !== RepType.Max ? value || 1 : value;
      // Worked out again with the default, because the row may be checked while it is not active.
      // If no weight was planned, entered or lifted last time and the round before had 50, 50 is
      // reported although the row did not show it. Without any weight it is 0.
      const liftedWeight = getSlotValues(workoutSessionSet, slot, previousRoundWeight).weight.range?.lower ?? 0;
      // Passes the slot's own type, not the unit given to the checkbox, so a "max" set stays one.
      onChange(slot, {repsDone, weight: liftedWeight, repType: reps.type}, isCompleted);
      if (isCompleted) trackEvent({feature: 'WorkoutTracker', action: 'SetCompleted', pageOrScreen});
    };
    const openEditor = () => {
      setIsEditing(true);
      trackEvent({feature: 'WorkoutTracker', action: 'SetMenuOpened', pageOrScreen});
    };

    return (
      <XStack ref={ref} ai="center" gap="$12">
        <Stack
          f={1}
          br="$8"
          bg="$surfacePrimary"
          boxShadow="0px 2px 6px rgba(0, 0, 0, 0.12)"
          pressStyle={{opacity: 0.7}}
          accessibilityRole="button"
          accessibilityHint={t('enter_reps_and_weight')}
          onPress={openEditor}
        >
          <ExerciseSetDetails
            setIdentifier={isSupersetOrCircuit(workoutSessionSet) ? getActivityLetter(exerciseIndex) : undefined}
            setNumber={type === ActivityType.Straight ? setIndex + 1 : undefined}
            isActive={isActive}
            disabled={!isActive}
            reps={reps}
            weight={weight}
            maxRepetitionType={maxRepetitionType}
          />
        </Stack>
        <ExerciseCheckbox
          checked={finished}
          repType={reps.type === RepType.Max && repsValue > 0 ? maxRepetitionType : reps.type}
          repValue={repsValue}
          exerciseName={name}
          exerciseType={type}
          onPressExerciseCheckbox={complete}
        />
        <SetDataModal
          visible={isEditing}
          setNumber={setIndex + 1}
          reps={{type: reps.type, range: {lower: repsValue}}}
          weight={weight}
          previous={findPreviousPerformance(workoutSessionSet, slot)}
          coachPlannedValue={planned}
          maxRepetitionType={maxRepetitionType}
          onClose={() => setIsEditing(false)}
          onSave={values => {
            setIsEditing(false);
            // Without a finished state, saving neither checks nor unchecks the set, and the page
            // starts no rest.
            onChange(slot, {repsDone: values.reps, weight: values.weight, repType: reps.type});
          }}
        />
      </XStack>
    );
  },
);
ExerciseSetRow.displayName = 'ExerciseSetRow';
