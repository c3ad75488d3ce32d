export {askForDiaryDay} from './diaryDays';
export {showLoggedToast} from './showLoggedToast';
export {useLogEntries} from './useLogEntries';
