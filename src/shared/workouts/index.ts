/** The classic player's unfinished workout, as the phone keeps it. */
export {
  clearWorkoutData,
  readWorkoutData,
  convertActiveWorkout,
  getActiveWorkoutId,
  getActiveWorkoutPlanVersionId,
  getCompletedSetsState,
  getTickedWorkout,
  getWorkoutEndAt,
  getWorkoutStartAt,
  keepWorkoutRatings,
  resumeWorkout,
  roundSchema,
  setActiveWorkout,
  setActivityCompletionState,
} from './activeWorkout';
/** What was done, into the client's units and back. */
export {convertDoneSet, getKnownSets, toImperialSet, toMetricSet} from './doneSets';
export {
  isTimed,
  recountReps,
  renderRepsAsString as displayReps,
  repUnitAsString as getRepUnit,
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
export {getPauseMs} from './pauses';
export {renderWeightRangeAsString as displayWeightRange, weightRangeUnit as getWeightRangeUnit} from './plannedWeights';
export type {DoneSet, PlannedReps, PlannedWeight} from './planValues';
/** What is ticked in a set of the classic player, and what was done in the same place the last time. */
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
