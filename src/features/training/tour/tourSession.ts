/*
 * Builds sample workout data in the shape of the API's types, so that the player can show it like
 * a real session. Each exercise becomes a set of its own with three rounds of 8 to 10 repetitions,
 * and the slides are then derived from those sets.
 */
import {ActivityType, MediaOrientation, RepType} from '@/api/schemaTypes.generated';

import {getTrainingExercisesListFromSets, type TrainingSet} from '../model/slides';

interface TourExercise {
  name: string;
  videoUri: string;
}

/**
 * The return type is inferred, so `as const` is needed to keep each `__typename` a literal that
 * fits `TrainingSet`. Poster and duration are null, and the clip's address is found only in
 * `convertedVersion`.
 */
const createVideo = ({name, videoUri}: TourExercise) => ({
  __typename: 'File' as const,
  id: `${name}video`,
  convertedVersion: {
    __typename: 'File' as const,
    id: `${name}videoFile`,
    publicPath: videoUri,
    posterThumbnailPath: null,
    mimeType: 'video/mp4',
  },
  filesByKind: [],
  metadata: {
    __typename: 'FileMetadata' as const,
    mediaOrientation: MediaOrientation.Portrait,
    mediaDurationInSeconds: null,
  },
});

/**
 * The ids come from the translated name. They change with the language, and they are unique only
 * as long as the exercises have different names.
 */
const createSet = (exercise: TourExercise): TrainingSet => ({
  __typename: 'WorkoutSessionSet',
  id: exercise.name,
  name: exercise.name,
  note: null,
  restTime: null,
  rounds: 3,
  sortWeight: 1,
  type: ActivityType.Straight,
  exercises: [
    {
      __typename: 'WorkoutSessionSetExercise',
      id: exercise.name,
      uniqueExerciseId: `${exercise.name}uniqueExerciseId`,
      sortWeight: 1,
      restTime: null,
      note: null,
      latestDataPerformance: null,
      weight: {__typename: 'WorkoutWeight', type: null, range: null},
      reps: {__typename: 'WorkoutReps', type: RepType.Repetition, range: {lower: 8, upper: 10}},
      exercise: {
        __typename: 'Exercise',
        // Without an id, the player doesn't offer notes, which the server couldn't save.
        id: '',
        name: exercise.name,
        instructions: null,
        equipment: null,
        clientPrivateNote: null,
        image: null,
        video: createVideo(exercise),
      },
    },
  ],
});

/** A sample session. The stepper needs its sets, the player its slides. */
export function createTourSession(exercises: readonly TourExercise[]) {
  const sets = exercises.map(createSet);
  return {sets, slides: getTrainingExercisesListFromSets(sets)};
}
