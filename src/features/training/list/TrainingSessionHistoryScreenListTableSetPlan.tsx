/*
 * Draws the plan of a set with several exercises as a card with one row each: a letter, the name,
 * the assigned values and a picture. The letter comes from the position in the list. A press hands
 * the row's exercise back to the parent, which decides what to open.
 */
import {Card, ListItem} from '@/ui';

import type {TrainingSetExercise} from '../model/slides';
import {SUPER_SET_CHARS} from '../set-card/superSetChars';
import {TrainingSetCharIndicator} from '../set-card/TrainingSetCharIndicator';
import {useAssignedText} from './useAssignedText';

interface TrainingSessionHistoryScreenListTableSetPlanProps {
  /**
   * Already sorted by the parent, as the position picks the letter: index 0 gets the first of
   * SUPER_SET_CHARS. An exercise beyond the last letter gets an empty one.
   */
  exercises: readonly TrainingSetExercise[];
  onPress: (exercise: TrainingSetExercise) => void;
}

/** The planned values of a superset or circuit. */
export const TrainingSessionHistoryScreenListTableSetPlan = ({
  exercises,
  onPress,
}: TrainingSessionHistoryScreenListTableSetPlanProps) => (
  <Card p={0}>
    {exercises.map((exercise, index) => (
      <WorkoutHistorySessionScreenTableSetPlanRow
        key={exercise.uniqueExerciseId}
        exercise={exercise}
        setCharIndicator={SUPER_SET_CHARS[index] ?? ''}
        isFirstItem={index === 0}
        isLastItem={index === exercises.length - 1}
        onPress={() => onPress(exercise)}
      />
    ))}
  </Card>
);

interface PlanRowProps {
  exercise: TrainingSetExercise;
  setCharIndicator: string;
  isFirstItem: boolean;
  isLastItem: boolean;
  onPress: () => void;
}

/**
 * A component of its own because useAssignedText is a hook and can't be called inside the loop
 * over the exercises.
 */
function WorkoutHistorySessionScreenTableSetPlanRow({exercise, setCharIndicator, ...row}: PlanRowProps) {
  // If this is empty, the row has no subtitle at all instead of a blank line.
  const assignedText = useAssignedText(exercise);
  const {name, image} = exercise.exercise;
  return (
    <ListItem
      {...row}
      size="md"
      title={name ?? ''}
      subtitle={assignedText && <ListItem.Subtitle numberOfLines={2}>{assignedText}</ListItem.Subtitle>}
      startComponent={<TrainingSetCharIndicator char={setCharIndicator} active />}
      endComponent={image?.thumbnailPath && <ListItem.Avatar src={image.thumbnailPath} bg="$iconBackground" />}
    />
  );
}
