export {askForDiaryDay, changeDiaryDay} from './diaryDays';
export {showLoggedToast} from './showLoggedToast';
export {useLogEntries} from './useLogEntries';
