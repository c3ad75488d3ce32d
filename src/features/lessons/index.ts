export {useLessonScreens} from './screens';
export {useLessons} from './useLessons';
export {LessonsWidget} from './widgets';
