/*
 * Draws a success icon for a recorded set, otherwise an empty circle.
 */
import {Circle, Icon} from '@/ui';

export const CheckedExercise = ({isDone}: {isDone: boolean}) =>
  isDone ? (
    <Icon name="StatusSuccessIcon" color="$coachPrimary" />
  ) : (
    <Circle size={20} m={2} borderWidth={1.5} borderColor="$borderSecondary" />
  );
