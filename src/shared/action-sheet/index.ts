export {ActionSheet} from './ActionSheet';
export {ActionSheetItem} from './ActionSheetItem';
export {ActionSheetItemCopy} from './ActionSheetItemCopy';
export {AddEntryButton} from './AddEntryButton';
export type {UncontrolledActionSheetHandle} from './UncontrolledActionSheet';
export {UncontrolledActionSheet} from './UncontrolledActionSheet';
