/*
 * Turns one set of a session into a column of exercise cards. Props that aren't about the set
 * itself, such as onPress and the border color, go to each card unchanged, so any card of a
 * superset selects the whole set.
 */
import type {ReactNode} from 'react';

import {ActivityType} from '@/api/schemaTypes.generated';
import {YStack} from '@/ui';

import {ActivityLetter} from '../exercise-card/ActivityLetter';
import {ExerciseCard} from '../exercise-card/ExerciseCard';
import {isSupersetOrCircuit, type WorkoutSessionSet} from '../workoutSet';

interface ExerciseSetListItemProps {
  exerciseSet: WorkoutSessionSet;
  onPress: () => void;
  borderColor?: string;
  adorment?: ReactNode;
}

/** One card per exercise in a superset or circuit; one card for any other set. */
export function ExerciseSetListItem({exerciseSet, ...card}: ExerciseSetListItemProps) {
  const {type, rounds, exercises, note} = exerciseSet;
  // The first exercise of a dropset is the main set and the rest are its drops: three exercises
  // give a dropsCount of 2.
  const isDropset = type === ActivityType.Dropset;
  // Also decides the note: a single card prefers the note of the set and falls back to the
  // exercise's if that is empty.
  const hasMultipleExercises = isSupersetOrCircuit(exerciseSet);
  return (
    <YStack gap="$4">
      {exercises.slice(0, hasMultipleExercises ? undefined : 1).map((exercise, index) => (
        <ExerciseCard
          key={exercise.id}
          {...card}
          exercise={exercise.exercise}
          rounds={rounds}
          dropsCount={isDropset ? exercises.length - 1 : undefined}
          reps={exercise.reps}
          weight={exercise.weight}
          note={hasMultipleExercises ? exercise.note : note || exercise.note}
          adorment={
            hasMultipleExercises ? (
              <>
                <ActivityLetter index={index} withBackground />
                {card.adorment}
              </>
            ) : (
              card.adorment
            )
          }
        />
      ))}
    </YStack>
  );
}
