// What other rooms may use of this one, one by one.
export {useSharedWorkoutPlanScreens, useTrainingProgressTrackerScreens} from './screens';
export {SharedWorkoutsWidget, TrainingWidget, WorkoutPlanWidget} from './widgets';
