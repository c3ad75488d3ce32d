/*
 * Lists the sets of a logged session below a line with the number of activities and sets. Each set
 * is drawn by a small component for its type, and all of these end in `ExerciseSet`. They differ
 * in what they prepare for it: the drops, the unit of a "max" set, or the list that the exercises
 * of a superset share. The position of a set in the list is passed down as well, because the
 * recorded values are found by it.
 */
import type {ComponentProps} from 'react';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';

import {ExerciseSet} from './ExerciseSet';
import {countSets, getDrops, getMaxType, type LoggedSession, type SessionSet} from './sessionSets';

interface SessionHistoryContainerProps {
  session: LoggedSession;
  /** Nothing was assigned. */
  isClientCreated: boolean;
}

export function SessionHistoryContainer({session, isClientCreated}: SessionHistoryContainerProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // A session without sets gives an empty list, and both totals are 0.
  const sets = session.workoutSessionSets ?? [];
  return (
    <YStack px="$16" py="$16">
      <LegacyText textAlign="center" color="text.secondaryText" pb="$12">
        {`${t('activity_count', {count: sets.length})} / ${t('set_count', {count: countSets(sets)})}`}
      </LegacyText>
      {sets.map((set, index) => (
        <YStack key={set.id} pb={14} gap="$4">
          {!isClientCreated && <LegacyText variant="subtitle2">{t(`activity.type_.${set.type}`)}</LegacyText>}
          <YStack bg="$surfacePrimary" borderWidth={1} borderColor="$borderPrimary" br="$8" ov="hidden">
            {renderExerciseSetBySetType(set, isClientCreated, index)}
          </YStack>
        </YStack>
      ))}
    </YStack>
  );
}

/** Only straight sets can be client-created. */
function renderExerciseSetBySetType(exerciseSet: SessionSet, isClientCreated: boolean, exerciseSetIndex: number) {
  const set = {exerciseSet, exerciseSetIndex};
  switch (exerciseSet.type) {
    case ActivityType.Dropset:
      return <DropSet {...set} />;
    case ActivityType.Straight:
      return <StraightSet {...set} isClientCreated={isClientCreated} />;
    case ActivityType.Superset:
    case ActivityType.Circuit:
      return <SuperSet {...set} />;
    case ActivityType.Video:
      return <WorkoutHistorySessionScreenVideo {...set} />;
    // A set of another type keeps its frame and label, but the frame stays empty.
    default:
      return null;
  }
}

interface SetProps {
  exerciseSet: SessionSet;
  exerciseSetIndex: number;
}

/** Shows a set by its first exercise. */
function FirstExercise({
  exerciseSet: {exercises, rounds},
  exerciseSetIndex,
  ...kind
}: SetProps & Pick<ComponentProps<typeof ExerciseSet>, 'drops' | 'exerciseType' | 'isClientCreated' | 'maxType'>) {
  // `first` is `undefined` if the set has no exercises, and then nothing is rendered.
  const [first] = exercises;
  return first && <ExerciseSet {...first} rounds={rounds} exerciseIndex={exerciseSetIndex} {...kind} />;
}

const StraightSet = (set: SetProps & {isClientCreated: boolean}) => (
  <FirstExercise {...set} maxType={getMaxType(set.exerciseSet.exercises[0])} />
);

/**
 * The unit comes from `drops[1]`, the first drop after the main exercise. Without drops, it is
 * `undefined`.
 */
function DropSet(set: SetProps) {
  const drops = getDrops(set.exerciseSet.exercises);
  return <FirstExercise {...set} drops={drops} maxType={getMaxType(drops[1])} />;
}

const WorkoutHistorySessionScreenVideo = (set: SetProps) => (
  <FirstExercise {...set} exerciseType={set.exerciseSet.type} />
);

/**
 * Every exercise gets the full list, but only the last one displays it: of 3 exercises, that is
 * index 2. The unit of the first exercise applies to all of them.
 */
const SuperSet = ({exerciseSet: {exercises, rounds}, exerciseSetIndex}: SetProps) =>
  exercises.map((exercise, index) => (
    <ExerciseSet
      key={exercise.id}
      {...exercise}
      index={index}
      isSuperSet
      isLast={index === exercises.length - 1}
      rounds={rounds}
      exerciseIndex={exerciseSetIndex}
      exerciseSetExercise={exercises}
      maxType={getMaxType(exercises[0])}
    />
  ));
