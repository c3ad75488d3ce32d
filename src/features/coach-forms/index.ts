export {useCoachFormScreens} from './screens';
export {useWeightGoalScreens} from './weight-goal/screens';
export {WeightGoalWidget, WeightWidget} from './weight-goal/widgets';
