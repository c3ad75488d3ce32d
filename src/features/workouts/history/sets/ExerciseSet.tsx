/*
 * Shows one exercise of a logged workout: a card with the plan on top, and below it what was
 * recorded. The plan comes in through props, while the records come from
 * `WorkoutPerformanceContext` and are matched by the position of the set in the session. Exercises
 * of a superset or circuit each get their own card, but the content below is left to the last one,
 * which therefore needs the whole list in `exerciseSetExercise`.
 */
import {useContext} from 'react';

import {ActivityType, type RepType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {YStack} from '@/ui';
import {LegacyText, useLegacyColors} from '@/ui/legacy';

import {ActivityLetter} from '../../player/exercise-card/ActivityLetter';
import {ExerciseCard} from '../../player/exercise-card/ExerciseCard';
import {ExercisePerformance} from '../../player/exercise-card/ExercisePerformance';
import {WorkoutPerformanceContext} from '../../player/exercise-card/setPerformance';
import type {SetExercise} from './sessionSets';

interface ExerciseSetProps extends Pick<SetExercise, 'exercise' | 'reps' | 'weight'> {
  rounds: number | null;
  /** Index of the set in the session. */
  exerciseIndex: number;
  /**
   * For a video, only the line below the card is shown, without any recorded values.
   */
  exerciseType?: ActivityType;
  /** The main exercise of a drop set, followed by its drops. */
  drops?: readonly SetExercise[];
  /** Part of a superset or circuit. The next three props are set only then. */
  isSuperSet?: boolean;
  /**
   * Position within the superset, from 0. It selects the letter on the card.
   */
  index?: number;
  isLast?: boolean;
  exerciseSetExercise?: readonly SetExercise[];
  isClientCreated?: boolean;
  /** The unit of a "max" set. */
  maxType?: RepType | null;
}

export const ExerciseSet = (props: ExerciseSetProps) => (
  <YStack>
    <ExerciseHeader {...props} />
    <ExerciseContent {...props} />
  </YStack>
);

/**
 * `drops` begins with the main exercise, so the card gets one less: 3 entries mean 2 drops.
 * `Math.max` keeps an empty list at 0 instead of -1.
 */
function ExerciseHeader({
  exercise,
  rounds,
  drops = [],
  reps,
  weight,
  isClientCreated,
  isSuperSet,
  index = 0,
  exerciseIndex,
  exerciseType,
}: ExerciseSetProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  return (
    <ExerciseCard
      exercise={exercise}
      reps={reps}
      weight={weight}
      rounds={rounds}
      dropsCount={Math.max(0, drops.length - 1)}
      exerciseInfoPrefix={isClientCreated ? '' : `${t('assigned')}: `}
      adorment={isSuperSet && <ActivityLetter index={index} withBackground />}
      borderBottomOnly
      isClientCreated={isClientCreated}
      exerciseIndex={exerciseIndex}
      exerciseType={exerciseType}
    />
  );
}

/**
 * Looks for the set, not the exercise: one record anywhere in a superset marks the whole set as
 * done.
 */
function useHasExercisePerformance(setIndex: number) {
  const {clientExerciseSetPerformance} = useContext(WorkoutPerformanceContext);
  return clientExerciseSetPerformance.some(({exerciseIndex}) => exerciseIndex === setIndex);
}

/** The exercises of a superset share one list, below the last of them. */
function ExerciseContent({
  exercise,
  rounds,
  drops,
  weight,
  isClientCreated,
  isSuperSet,
  isLast,
  exerciseSetExercise = [],
  exerciseIndex,
  exerciseType,
  maxType,
}: ExerciseSetProps) {
  const isDone = useHasExercisePerformance(exerciseIndex);
  // Has to come before the check for skipped sets, or a skipped superset would say so below each
  // of its exercises.
  if (isSuperSet && !isLast) return null;
  // A client-created workout had no assignment that could be skipped, so it goes on even without
  // records.
  if (!isDone && !isClientCreated) return <Skipped />;
  // Comes after the skipped check, so an assigned video without a record still shows as skipped.
  if (exerciseType === ActivityType.Video) return <PrimaryLine />;
  const shared = {rounds: rounds ?? 0, exerciseIndex, isClientCreated, maxType};
  return (
    <>
      <PrimaryLine />
      {isSuperSet ? (
        exerciseSetExercise.map((one, index) => (
          <ExercisePerformance
            key={one.id}
            {...shared}
            isSuperSet
            index={index}
            supersetChildIndex={index}
            exerciseName={one.exercise.name}
            weight={one.weight}
          />
        ))
      ) : (
        <ExercisePerformance {...shared} drops={drops} exerciseName={exercise.name} weight={weight} />
      )}
    </>
  );
}

function PrimaryLine() {
  const {primary} = useLegacyColors();
  return <YStack h={1} bg={primary[500]} />;
}

function Skipped() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {gray} = useLegacyColors();
  return (
    <YStack ai="center" py="$4" bg={gray[300]}>
      <LegacyText variant="subtitle2" color="white" textTransform="uppercase">
        {t('skipped')}
      </LegacyText>
    </YStack>
  );
}
