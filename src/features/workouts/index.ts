// What other rooms may use of this one, one by one.
export {usePlannedWorkoutTrackerScreens} from './screens';
