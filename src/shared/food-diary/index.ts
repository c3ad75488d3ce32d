export {askForDiaryDay, changeDiaryDay, isInDiary} from './diaryDays';
export {showLoggedToast} from './showLoggedToast';
export {useLogEntries} from './useLogEntries';
