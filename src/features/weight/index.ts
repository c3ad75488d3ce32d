export {useWeightGoalScreens} from './screens';
export {WeightGoalWidget, WeightWidget} from './widgets';
