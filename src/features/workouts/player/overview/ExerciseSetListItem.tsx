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
  /** At the right of each card. */
  adorment?: ReactNode;
}

/** A set as cards: one for each exercise that takes turns with others, and one for every other set, its drops included. */
export function ExerciseSetListItem({exerciseSet, ...card}: ExerciseSetListItemProps) {
  const {type, rounds, exercises, note} = exerciseSet;
  const isDropset = type === ActivityType.Dropset;
  const hasSeveral = isSupersetOrCircuit(exerciseSet);
  return (
    <YStack gap="$4">
      {exercises.slice(0, hasSeveral ? undefined : 1).map((exercise, index) => (
        <ExerciseCard
          key={exercise.id}
          {...card}
          exercise={exercise.exercise}
          rounds={rounds}
          dropsCount={isDropset ? exercises.length - 1 : undefined}
          reps={exercise.reps}
          weight={exercise.weight}
          note={hasSeveral ? exercise.note : note || exercise.note}
          adorment={
            hasSeveral ? (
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
