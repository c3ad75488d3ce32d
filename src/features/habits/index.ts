export {withoutTrailingCommas} from './habitTexts';
export {useHabitsScreens} from './screens';
export {TinyHabitsStreaksBottomSheet} from './streaks/TinyHabitsStreaksBottomSheet';
export {TinyHabitsWidget} from './widgets';
