export {ClientExerciseNoteInput} from './ClientExerciseNoteInput';
export {getExerciseImageSource, getExerciseInfoMedia} from './exerciseInfoMedia';
