export {usePlannerScreens} from './screens';
export {useTodayScreenClientPlannerTaskBottomSheet} from './useTodayScreenClientPlannerTaskBottomSheet';
export {TodoWidget} from './widgets';
