/*
 * Declares the route params of the onboarding, task, survey and feedback screens and gathers their
 * registrations into one fragment. The augmented `RootParamList` lets TypeScript check route names
 * and params wherever React Navigation's types are used, while the hook passes one `Stack` on to
 * the function of each feature area.
 */
import type {FeedbackQuery} from '@/api/operations/surveys/BootcampFeedback.generated';
import type {OnboardingTaskType} from '@/api/schemaTypes.generated';
import type {AppStack} from '@/shared/navigation';

import {useFeedbackFormScreens} from './feedback/screens';
import {useOnboardingScreens} from './flow/screens';
import {useHealthAssessmentScreens, useNpsSurveyScreens} from './surveys/screens';
import {useOnboardingTasksScreens} from './tasks/screens';

/**
 * Each level of the query result can be null, so it must be narrowed before the next property can
 * be indexed.
 */
type Product = NonNullable<NonNullable<NonNullable<FeedbackQuery['me']>['clientPeriod']>['product']>;
export type BootcampFeedback = NonNullable<NonNullable<Product['bootcamp']>['feedback']>;

/**
 * A file with imports is a module, so the namespace only merges with React Navigation's own inside
 * `declare global`.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** The user can't go back from here. */
      StartOnboardingScreen: undefined;
      BasicOnboardingScreen: undefined;
      OnboardingScreen: undefined;
      /** `locale` is the language of the form, not of the app. */
      OnboardingFormScreen: {formId: string; locale?: string | null};
      OnboardingWelcomeVideoScreen: {title: string; videoUrl: string};
      OnboardingTaskListScreen: undefined;
      OnboardingTaskScreen: {task: OnboardingTaskType};
      NpsSurveyScreen: {surveyId: string; formId: string};
      HealthAssessmentFormScreen: undefined;
      FeedbackScreen: {
        feedback: BootcampFeedback;
        /** Its first two letters are shown if there is no `coachAvatar`. */
        coachName: string;
        coachAvatar?: string | null;
      };
    }
  }
}

export function useOnboardingAndSurveyScreens({Stack}: {Stack: AppStack}) {
  // Called unconditionally and in a fixed order, because at least `useOnboardingScreens` uses
  // hooks itself.
  const onboardingScreens = useOnboardingScreens({Stack});
  const tasksScreens = useOnboardingTasksScreens({Stack});
  const npsSurveyScreens = useNpsSurveyScreens({Stack});
  const healthAssessmentScreens = useHealthAssessmentScreens({Stack});
  const feedbackScreens = useFeedbackFormScreens({Stack});
  return (
    <>
      {onboardingScreens}
      {tasksScreens}
      {npsSurveyScreens}
      {healthAssessmentScreens}
      {feedbackScreens}
    </>
  );
}
