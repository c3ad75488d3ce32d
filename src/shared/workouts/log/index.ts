/** How a workout was, and its way to the server: for both players. */
export {CoachPraise} from './CoachPraise';
export {CommentCard} from './CommentCard';
export {DurationPicker} from './DurationPicker';
export {FormCard} from './FormCard';
export {isWorkoutIncomplete} from './lacksSavedPart';
export {Rating, ScoreType} from './Rating';
export {openCorrections, useHasCorrectedSets, workoutEditDraft} from './unsavedCorrections';
export {useDeleteWorkout} from './useDeleteWorkout';
export {useDurationText} from './useDurationText';
export {useProgressDraft} from './useProgressDraft';
export {useCurrentWorkoutId, useIsWorkoutBeingSaved, useSaveWorkout} from './useSaveWorkout';
