/*
 * Shows one exercise of the circuit with its media, header and timer, and swaps the timer for the
 * rest view while a rest runs. Completing an exercise saves its values, starts the rest if there
 * is one, and moves on to the next page. That page's timer starts by itself once the page is
 * current and no rest is running. Timers mount and unmount along the way, so the pending start and
 * the elapsed times live in the shared CircuitTimers instead of in component state.
 */
import {useNavigation} from '@react-navigation/native';
import {type PrimitiveAtom, useAtom, useAtomValue} from 'jotai';
import {useEffect, useRef} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useTimeout} from '@/core/react/useTimeout';
import {useMobileTranslation} from '@/i18n';
import {isTimed, secondsToRepValue} from '@/shared/workouts';
import {IconButton, Stack, Text, YStack} from '@/ui';

import {getPerformanceItemAtom} from '../model/performanceItems';
import {completeTimedSlot, getPlannedValues, getRestTimeAfterRound} from '../model/setValues';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {useTrainingExerciseDuration} from '../model/useTrainingExerciseValues';
import {TrainingSessionScreenMedia} from '../slides/TrainingSessionScreenMedia';
import {TrainingSetExerciseHeader} from '../slides/TrainingSetExerciseHeader';
import {TrainingSupersetRoundIndicator} from '../slides/TrainingSupersetRoundIndicator';
import {useSlideDistance} from '../slides/useSlideDistance';
import type {TrainingTimerHandle} from '../timers/timerAtom';
import {TrainingSessionScreenRestTimer} from '../timers/TrainingSessionScreenRestTimer';
import {TrainingTimer} from '../timers/TrainingTimer';
import {useRestAfterRound} from '../timers/useRestTimer';
import {HEADER_TOP} from './headerTop';
import {TrainingSessionCircuitScreenRestTimerUpcoming} from './TrainingSessionCircuitScreenRestTimerUpcoming';

/** Lets the user see the check mark. */
const NEXT_PAGE_DELAY_MS = 300;

/** Shared by the timers of all pages. */
export interface CircuitTimers {
  /** The page whose timer starts automatically, because the client has completed the one before. */
  startingPageAtom: PrimitiveAtom<number | null>;
  /** Elapsed milliseconds of each timer, as pages may unmount. */
  elapsedTimes: Map<number, number>;
}

/** One exercise with its timer, or the rest before it. */
export function TrainingSessionCircuitScreenExercise({timers}: {timers: CircuitTimers}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {top} = useSafeAreaInsets();
  const navigation = useNavigation();
  // The rest belongs to the session and not to a page, so a swipe during a rest leads to another
  // page that shows the same rest. The timer isn't mounted meanwhile, which holds back its
  // automatic start.
  const isResting = useAtomValue(useTrainingSessionContext().restTimerAtom) !== null;
  const {exercise} = useTrainingExerciseContext().slide;
  return (
    <YStack f={1} overflow="hidden">
      <TrainingSessionScreenMedia exercise={exercise} />
      {isResting ? (
        <TrainingSessionScreenRestTimer isCircuit footer={<TrainingSessionCircuitScreenRestTimerUpcoming />} />
      ) : (
        <AutoStartingTimer {...timers} />
      )}
      <YStack pos="absolute" top={top + HEADER_TOP} l={0} right={0} px="$16" zIndex={3} pointerEvents="box-none">
        <TrainingSetExerciseHeader
          endComponent={
            <IconButton
              icon="CloseIcon"
              variant="primaryLight"
              aria-label={t('close')}
              onPress={() => navigation.goBack()}
            />
          }
        />
      </YStack>
    </YStack>
  );
}

/**
 * Connects the timer to the saved state of this exercise and round. It exists only outside of
 * rests, so the effects below also run when a rest ends.
 */
function AutoStartingTimer({startingPageAtom, elapsedTimes}: CircuitTimers) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {getPerformanceItem} = useTrainingSessionContext();
  const {slideIndex, goToNextSet} = useTrainingSetSlideContext();
  const {slide} = useTrainingExerciseContext();
  const {exercises, exerciseIndex, roundIndex = 0, reps} = slide;
  const [{isCompleted}, setState] = useAtom(getPerformanceItemAtom(getPerformanceItem, slide));
  const durationInSeconds = useTrainingExerciseDuration(slide);
  const restAfterRound = useRestAfterRound();
  const isCurrent = useSlideDistance() === 0;
  const [startingPage, setStartingPage] = useAtom(startingPageAtom);
  // Both conditions are needed, as a neighbouring page may be mounted before it is reached. For
  // example, completing page 0 sets the atom to 1. If a rest follows, page 1 mounts its timer when
  // the rest ends, finds its own index and starts.
  const isStarting = isCurrent && startingPage === slideIndex;
  const timer = useRef<TrainingTimerHandle>(null);
  const timeout = useTimeout();

  // The reset comes first, so that time restored from an earlier visit doesn't count. Clearing the
  // atom uses up the start: without it, a later return to this page would start the timer again.
  useEffect(() => {
    if (!isStarting) return;
    timer.current?.reset();
    timer.current?.start();
    setStartingPage(null);
  }, [isStarting, setStartingPage]);
  // While the page is current, the effect only registers a cleanup, which drops a pending move to
  // the next page when the client leaves or the timer unmounts. Once the page is no longer
  // current, the timer is paused.
  useEffect(() => {
    if (isCurrent) return timeout.cancel;
    timer.current?.pause();
  }, [isCurrent, timeout]);

  // Saves the result before moving on. For a planned 30 seconds, 12,000 ms are saved as 12, while
  // 400 ms round to 0, which is falsy, so the planned 30 is saved. If the plan is in minutes,
  // 90,000 ms become 90 seconds and then 1.5.
  const complete = (elapsedMs: number) => {
    // If the exercise is planned in reps, the elapsed time doesn't matter.
    const seconds = (isTimed(reps.type) && Math.round(elapsedMs / 1000)) || durationInSeconds;
    setState(old => completeTimedSlot(old, getPlannedValues(slide), secondsToRepValue(seconds, reps.type)));
    restAfterRound(slide, roundIndex);
    // With a rest, the move can't wait: the rest view replaces this timer, and the cleanup above
    // would cancel the timeout. Without one, the delay keeps the check mark visible for a moment.
    if (getRestTimeAfterRound(slide, roundIndex)) goToNextSet();
    else timeout.run(goToNextSet, NEXT_PAGE_DELAY_MS);
  };
  // The name of the next exercise wraps around at the end of a round: with 3 exercises, index 2
  // leads to (2 + 1) % 3 = 0, the first one.
  return (
    <TrainingTimer
      timerRef={timer}
      durationInSeconds={durationInSeconds}
      completed={isCompleted}
      onCompletionChanged={(isDone, elapsedMs) => {
        // Unchecking keeps the other saved values and starts no rest or page change.
        if (isDone) complete(elapsedMs);
        else setState(old => ({...old, isCompleted: false}));
      }}
      cardTop={
        // The indicator has its own horizontal padding.
        <Stack mx={-16}>
          <TrainingSupersetRoundIndicator />
        </Stack>
      }
      cardHeader={
        <Text variant="caption1" color="$textSecondary" textAlign="center">
          {t('next_exercise', {nextExercise: exercises[(exerciseIndex + 1) % exercises.length]?.exercise.name})}
        </Text>
      }
      timerProps={{
        initialElapsedTimeMs: elapsedTimes.get(slideIndex),
        // The key is the page and not the exercise, so the same exercise keeps a separate time in
        // each round. Writing to the Map doesn't render anything; the value is read again when the
        // timer mounts.
        onTick: elapsedMs => elapsedTimes.set(slideIndex, elapsedMs),
      }}
    />
  );
}
