export {RequiredOnboarding} from './flow/RequiredOnboarding';
export {useOnboardingAndSurveyScreens} from './screens';
export {FeedbackWidget} from './widgets';
