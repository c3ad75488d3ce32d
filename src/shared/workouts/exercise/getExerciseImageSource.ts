import placeholder from '../../../../assets/icons/activity_placeholder/activity_placeholder.png';

/** An exercise's picture. One that stands for all exercises where there is none. */
export const getExerciseImageSource = (uri: string | null | undefined) => uri ?? placeholder;
