export {RequiredOnboarding} from './flow/RequiredOnboarding';
export {useOnboardingAndSurveyScreens} from './screens';
export {TodaySurveys} from './surveys/TodaySurveys';
export {FeedbackWidget, OnboardingTasksWidget} from './widgets';
