export {withoutTrailingCommas} from './habitTexts';
export {useHabitsScreens} from './screens';
/** Stands beside the tabs and opens by itself. */
export {TinyHabitsStreaksBottomSheet} from './streaks/TinyHabitsStreaksBottomSheet';
export {TinyHabitsWidget} from './widgets';
