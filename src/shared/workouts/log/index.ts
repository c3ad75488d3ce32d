/** How a workout was, and its way to the server: for both players. */
export {CoachPraise} from './CoachPraise';
export {CommentCard} from './CommentCard';
export {DurationPicker} from './DurationPicker';
export {FormCard} from './FormCard';
export {isWorkoutIncomplete} from './isWorkoutIncomplete';
export {Rating, ScoreType} from './Rating';
export {useDeleteWorkout} from './useDeleteWorkout';
export {useDurationText} from './useDurationText';
export {useProgressDraft} from './useProgressDraft';
export {useCurrentWorkoutId, useIsWorkoutBeingSaved, useSaveWorkout} from './useSaveWorkout';
export {openCorrections, useHasCorrectedSets, workoutEditDraft} from './workoutEditDraft';
