export {usePlannedWorkoutTrackerScreens} from './screens';
