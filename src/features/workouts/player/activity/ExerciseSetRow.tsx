import {memo, type Ref, useState} from 'react';
import type {View} from 'react-native';

import {ActivityType, RepType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {findExercisePlannedValue, type RoundState} from '@/shared/workouts';
import {Stack, XStack} from '@/ui';

import {SetDataModal} from '../../set-editor/SetDataModal';
import {getActivityLetter} from '../exercise-card/ActivityLetter';
import {findPrevious, getSlotValues} from '../slots';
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
  /** In the rounds before: shown where the slot is next, and recorded wherever nobody knows better. */
  weightBefore: number | null | undefined;
  onChange: HandleSlotChange;
}

/** One slot: its values, which a press opens for a change, and its tick. */
export const ExerciseSetRow = memo(
  ({ref, workoutSessionSet, slot, isActive, weightBefore, onChange}: ExerciseSetRowProps) => {
    const {t} = useMobileTranslation({keyPrefix: 'workouts'});
    const {trackEvent} = useAnalyticsTracker();
    const [isEditing, setIsEditing] = useState(false);
    const {type, exercises} = workoutSessionSet;
    const {setIndex, exerciseIndex, finished} = slot;
    const {reps, weight} = getSlotValues(workoutSessionSet, slot, isActive ? weightBefore : undefined);
    const planned = findExercisePlannedValue(workoutSessionSet, exerciseIndex);
    const name = planned?.exercise.name ?? '';
    const repsValue = reps.range?.lower ?? 0;
    const firstType = exercises[0]?.reps.type ?? RepType.Repetition;
    // What a "max" counts in this set.
    const maxRepetitionType = firstType === RepType.Max ? RepType.Repetition : firstType;

    const tick = (isTicked: boolean, value: number) => {
      // A set that was done has at least one repetition. Of an open "max" nobody knows how many there were.
      const repsDone = isTicked && reps.type !== RepType.Max ? value || 1 : value;
      const lifted = getSlotValues(workoutSessionSet, slot, weightBefore).weight.range?.lower ?? 0;
      onChange(slot, {repsDone, weight: lifted, repType: reps.type}, isTicked);
      if (isTicked) trackEvent({feature: 'WorkoutTracker', action: 'SetCompleted', pageOrScreen});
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
          onPressExerciseCheckbox={tick}
        />
        <SetDataModal
          visible={isEditing}
          setNumber={setIndex + 1}
          reps={{type: reps.type, range: {lower: repsValue}}}
          weight={weight}
          previous={findPrevious(workoutSessionSet, slot)}
          coachPlannedValue={planned}
          maxRepetitionType={maxRepetitionType}
          onClose={() => setIsEditing(false)}
          onSave={values => {
            setIsEditing(false);
            onChange(slot, {repsDone: values.reps, weight: values.weight, repType: reps.type});
          }}
        />
      </XStack>
    );
  },
);
ExerciseSetRow.displayName = 'ExerciseSetRow';
