export {askForDiaryDay, changeDiaryDay, isInDiary} from './diaryDays';
export {showLoggedToast} from './showLoggedToast';
export {type LogOptions, useLogEntries} from './useLogEntries';
