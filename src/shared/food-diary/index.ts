export {askForDiaryDay, changeDiaryDay, isInDiary} from './diaryDays';
export {logEntries} from './logEntries';
export {showLoggedToast} from './showLoggedToast';
