import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile, useProfileApp} from '@/core/profile/useProfile';
import {useSettingsScreens} from '@/features/account';
import {useActivityOverviewScreens, useHealthIntegrationScreens} from '@/features/activities';
import {useCheckInsScreens, useCoachFormScreens, useWeightGoalScreens} from '@/features/coach-forms';
import {useFoodDiaryScreens} from '@/features/food-diary';
import {useGroupsScreens} from '@/features/groups';
import {useHabitsScreens} from '@/features/habits';
import {ClientTabNavigator, useUpsellingScreens} from '@/features/home';
import {useLessonScreens} from '@/features/lessons';
import {useLiveSessionScreens} from '@/features/live';
import {useCommunicationScreens} from '@/features/messenger';
import {ShoppingListProvider, useNutritionScreens} from '@/features/nutrition';
import {useOnboardingAndSurveyScreens} from '@/features/onboarding';
import {usePlannerScreens} from '@/features/planner';
import {useStoriesScreens} from '@/features/stories';
import {useSharedWorkoutPlanScreens, useTrainingProgressTrackerScreens} from '@/features/training';
import {usePlannedWorkoutTrackerScreens} from '@/features/workouts';
import {StackNavigator} from '@/shared/navigation';

import {RetryOrLeave} from './ProfileGate';
import {useShellScreens} from './shellScreens';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ClientTabNavigator: undefined;
    }
  }
}

/** Comes with the code of the client's screens, which has the widgets' table. */
export {preloadWidgets} from '@/features/home';

const Stack = StackNavigator();

/** The tabs stay in place when the server has configured none: they open what a new client has to do first. */
function ClientHome() {
  const {loaded} = useProfile();
  const {navigationTabs} = useProfileApp();
  return (
    <>
      <ClientTabNavigator />
      <RetryOrLeave when={loaded && navigationTabs.length === 0} />
    </>
  );
}

/** Every screen of a signed-in client: the tabs first, then what each feature registers. */
export function ClientNavigator() {
  const {trackEvent} = useAnalyticsTracker();
  useEffect(() => {
    trackEvent({
      feature: 'Application',
      action: 'ClientAppLoaded',
      pageOrScreen: 'TodayScreen',
      customEventProperties: {
        testingNewCustomPropKey1: 'testingNewCustomPropValueString',
        testingNewCustomPropKey2: 1000,
        testingNewCustomPropKey3: true,
      },
    });
    // oxlint-disable-next-line react/exhaustive-deps -- once for each sign-in
  }, []);

  return (
    <ShoppingListProvider>
      <Stack.Navigator screenOptions={{headerTitleAlign: 'center'}}>
        <Stack.Screen
          name="ClientTabNavigator"
          component={ClientHome}
          options={{headerShown: false, presentation: 'modal'}}
        />
        {useShellScreens({Stack})}
        {useSettingsScreens({Stack})}
        {useActivityOverviewScreens({Stack})}
        {useHealthIntegrationScreens({Stack})}
        {useCoachFormScreens({Stack})}
        {useCheckInsScreens({Stack})}
        {useWeightGoalScreens({Stack})}
        {useFoodDiaryScreens({Stack})}
        {useNutritionScreens({Stack})}
        {useTrainingProgressTrackerScreens({Stack})}
        {usePlannedWorkoutTrackerScreens({Stack})}
        {useSharedWorkoutPlanScreens({Stack})}
        {useCommunicationScreens({Stack})}
        {useGroupsScreens({Stack})}
        {useUpsellingScreens({Stack})}
        {useHabitsScreens({Stack})}
        {usePlannerScreens({Stack})}
        {useOnboardingAndSurveyScreens({Stack})}
        {useLessonScreens({Stack})}
        {useLiveSessionScreens({Stack})}
        {useStoriesScreens({Stack})}
      </Stack.Navigator>
    </ShoppingListProvider>
  );
}
