export {
  clearWorkoutData,
  convertActiveWorkout,
  getActiveWorkoutId,
  getActiveWorkoutPlanVersionId,
  getCompletedSetsState,
  getWorkoutEndAt,
  getWorkoutStartAt,
  getWorkoutWithProgress,
  isWorkoutSaved,
  markWorkoutAsSaved,
  readWorkoutData,
  readWorkoutProgress,
  resumeWorkout,
  roundSchema,
  setActiveWorkout,
  setActivityCompletionState,
  storeWorkoutRatings,
} from './activeWorkout';
export {convertDoneSet, getStoredSets, toImperialSet, toMetricSet} from './doneSets';
export {getPauseMs} from './getPauseMs';
export {
  convertRepType,
  renderRepsAsString as displayReps,
  repUnitAsString as getRepUnit,
  isTimed,
  repValueToSeconds,
  secondsToRepValue,
} from './plannedReps';
export {
  convertSingleSession as convertSession,
  convertWeightAndRepUnits,
  type PlannedSession,
  type PreviousWeights,
  roundSingleSession as roundSession,
} from './plannedSession';
export {renderWeightRangeAsString as displayWeightRange, weightRangeUnit as getWeightRangeUnit} from './plannedWeights';
export type {DoneSet, PlannedReps, PlannedWeight} from './planValues';
export {
  createEmptyRoundsState,
  findExerciseOverridePerformance,
  findExercisePlannedValue,
  makeRoundState,
  type RoundPerformance,
  type RoundState,
  transformExerciseSetList,
} from './roundsState';
export {useConvertedTrainingPerformance, useConvertedTrainingSession} from './useConvertedTraining';
export {type WorkoutPerformance, workoutPerformanceAtom} from './workoutState';
