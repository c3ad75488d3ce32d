export {GoalCelebrationBottomSheet} from './GoalCelebrationBottomSheet';
