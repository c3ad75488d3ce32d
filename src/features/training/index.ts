// What other rooms may use of this one, one by one.
export {SharedWorkoutsWidget, TrainingWidget, WorkoutPlanWidget} from './widgets';
