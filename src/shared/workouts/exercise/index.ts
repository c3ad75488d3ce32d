/** An exercise as both players show it. */
export {ClientExerciseNoteInput} from './ClientExerciseNoteInput';
export {getExerciseInfoMedia} from './exerciseInfoMedia';
export {getExerciseImageSource} from './getExerciseImageSource';
