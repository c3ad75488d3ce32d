/*
 * Opens the training timer for one slot and turns its result into a completed set. A press stores
 * any typed number, reads the slot from the store and opens the timer with that duration.
 * Completing it closes the timer, saves the time in the slot's own unit and starts the rest, while
 * moving on waits a moment. Undoing it reopens the timer and clears the completion.
 */
import {useStore} from 'jotai';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useTimeout} from '@/core/react/useTimeout';
import {useMobileTranslation} from '@/i18n';
import {repValueToSeconds, secondsToRepValue} from '@/shared/workouts';
import {IconButton} from '@/ui';

import type {PerformanceItemAtom} from '../model/performanceItems';
import {completeTimedSlot} from '../model/setValues';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrack} from '../model/useTrack';
import {useTrainingExercisePrefilling} from '../model/useTrainingExerciseProgress';
import {useTrainingTimer} from '../timers/timerAtom';
import {useRestAfterRound} from '../timers/useRestTimer';
import {commitTypedValue} from './commitTypedValue';
import {cornerButton} from './cornerButton';

/** Lets the user see the check mark as the timer closes. */
const NEXT_ROUND_DELAY_MS = 1000;

interface TrainingSetExerciseTimerIconProps {
  roundIndex: number;
  /** Called after the timer has ended. */
  nextRound: () => void;
  performanceItemAtom: PerformanceItemAtom;
  /** Called before the timer opens. */
  onPress?: () => void;
}

/** Opens the timer of a slot with a duration. When the timer ends, the slot is completed. */
export function TrainingSetExerciseTimerIcon({
  roundIndex,
  nextRound,
  performanceItemAtom,
  onPress,
}: TrainingSetExerciseTimerIconProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const store = useStore();
  const track = useTrack();
  const {slide} = useTrainingExerciseContext();
  const prefill = useTrainingExercisePrefilling({roundIndex});
  const setTimer = useTrainingTimer();
  const restAfterRound = useRestAfterRound();
  // The delayed call uses the `nextRound` of the latest render, not the one from when the timer
  // ended.
  const moveOn = useLatestCallback(nextRound);
  // Tied to this component: if the card unmounts during the delay, the player doesn't move on.
  const timeout = useTimeout();
  const {type} = slide.reps;

  const complete = (seconds: number) => {
    setTimer(null);
    // Converts back to the unit of the slot, so 45 seconds are stored as 0.75 for a slot in
    // minutes.
    const repsDone = secondsToRepValue(seconds, type);
    store.set(performanceItemAtom, old => ({...completeTimedSlot(old, prefill, repsDone), wasChangedManually: true}));
    timeout.run(moveOn, NEXT_ROUND_DELAY_MS);
    // Starts right away, without waiting for the delay above.
    restAfterRound(slide, roundIndex);
  };
  const openTimer = (durationInSeconds: number, completed: boolean) =>
    setTimer({
      durationInSeconds,
      completed,
      // Elapsed time is rounded down to whole seconds: 45,900 ms count as 45. A result of 0 means
      // the timer hardly ran or never started, so the full duration is saved instead.
      onCompletionChanged: (isCompleted, elapsedMs) => {
        if (isCompleted) {
          complete(Math.floor(elapsedMs / 1000) || durationInSeconds);
          return;
        }
        // Replaces the open timer with an uncompleted one of the same duration. The slot keeps its
        // stored value and loses only the completion.
        openTimer(durationInSeconds, false);
        store.set(performanceItemAtom, old => ({...old, isCompleted: false}));
      },
    });

  const press = () => {
    commitTypedValue();
    onPress?.();
    track('TimerOpened');
    // Read from the store, not from a render, because `commitTypedValue` may just have changed the
    // value. Without a value, the lower end of the range applies, then 1: a slot of at least 2
    // minutes opens with 120 seconds.
    const {repsDone, isCompleted} = store.get(performanceItemAtom);
    openTimer(repValueToSeconds(repsDone ?? prefill.repsRange?.lower ?? 1, type), isCompleted);
  };
  return (
    <IconButton icon="TimerIcon" size="sm" {...cornerButton} aria-label={t('activity.duration')} onPress={press} />
  );
}
