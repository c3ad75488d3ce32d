export {askForDiaryDay, changeDiaryDay, isInDiary} from './diaryDays';
export {logEntries} from './logEntries';
export {useLoggedToast} from './useLoggedToast';
