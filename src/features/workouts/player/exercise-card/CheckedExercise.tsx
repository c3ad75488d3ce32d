import {Circle, Icon} from '@/ui';

/** Whether something was done: a tick in the coach's colour, or an empty ring. */
export const CheckedExercise = ({isDone}: {isDone: boolean}) =>
  isDone ? (
    <Icon name="StatusSuccessIcon" color="$coachPrimary" />
  ) : (
    <Circle size={20} m={2} borderWidth={1.5} borderColor="$borderSecondary" />
  );
