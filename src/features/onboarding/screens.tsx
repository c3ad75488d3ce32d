import type {FeedbackQuery} from '@/api/operations/surveys/BootcampFeedback.generated';
import type {OnboardingTaskType} from '@/api/schemaTypes.generated';
import type {AppStack} from '@/shared/navigation';

import {useFeedbackFormScreens} from './feedback/screens';
import {useOnboardingScreens} from './flow/screens';
import {useHealthAssessmentScreens, useNpsSurveyScreens} from './surveys/screens';
import {useOnboardingTasksScreens} from './tasks/screens';

type Product = NonNullable<NonNullable<NonNullable<FeedbackQuery['me']>['clientPeriod']>['product']>;
export type BootcampFeedback = NonNullable<NonNullable<Product['bootcamp']>['feedback']>;

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** Can't be left backwards: the welcome of a client whom the coach doesn't know yet. */
      StartOnboardingScreen: undefined;
      BasicOnboardingScreen: undefined;
      OnboardingScreen: undefined;
      /** `locale` is the form's own, whatever the app speaks. */
      OnboardingFormScreen: {formId: string; locale?: string | null};
      OnboardingWelcomeVideoScreen: {title: string; videoUrl: string};
      OnboardingTaskListScreen: undefined;
      OnboardingTaskScreen: {task: OnboardingTaskType};
      NpsSurveyScreen: {surveyId: string; formId: string};
      HealthAssessmentFormScreen: undefined;
      FeedbackScreen: {
        feedback: BootcampFeedback;
        /** Its first two letters stand for the coach where there is no picture. */
        coachName: string;
        coachAvatar?: string | null;
      };
    }
  }
}

/** What a coach wants to know of a client, and how a new client gets to know the app. */
export function useOnboardingAndSurveyScreens({Stack}: {Stack: AppStack}) {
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
