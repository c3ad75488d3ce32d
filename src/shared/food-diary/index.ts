export {changeDiaryDay, fetchDiaryDay, isInDiary} from './diaryDays';
export {logEntries} from './logEntries';
export {useLoggedToast} from './useLoggedToast';
