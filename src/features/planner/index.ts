export {usePlannerScreens} from './screens';
/** A menu of the kinds of tasks, which leads to the task form for the day that the Today screen shows. */
export {useTodayScreenClientPlannerTaskBottomSheet} from './useTodayScreenClientPlannerTaskBottomSheet';
export {TodoWidget} from './widgets';
