export {useSharedWorkoutPlanScreens, useTrainingProgressTrackerScreens} from './screens';
export {SharedWorkoutsWidget, TrainingWidget, WorkoutPlanWidget} from './widgets';
