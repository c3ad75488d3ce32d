export {useCheckInsScreens} from './check-ins/screens';
export {CheckInReminderWidget, CheckInWidget} from './check-ins/widgets';
export {useCoachFormScreens} from './screens';
export {useWeightGoalScreens} from './weight-goal/screens';
export {WeightGoalWidget, WeightWidget} from './weight-goal/widgets';
