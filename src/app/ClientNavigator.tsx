/*
 * Builds the stack of screens for a client, with the tabs as its first screen and the remaining
 * ones supplied by a hook for each feature. The hooks get the same `Stack` object and return
 * screens that become children of one navigator, so any of them can be opened from any other. The
 * shopping list's provider lies around the navigator and is thus shared by its screens. An event
 * is sent when the navigator mounts.
 */
import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile, useProfileApp} from '@/core/profile/useProfile';
import {useSettingsScreens} from '@/features/account';
import {useActivityOverviewScreens, useHealthIntegrationScreens} from '@/features/activities';
import {useCheckInsScreens, useCoachFormScreens} from '@/features/coach-forms';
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
import {useWeightGoalScreens} from '@/features/weight';
import {usePlannedWorkoutTrackerScreens} from '@/features/workouts';
import {StackNavigator} from '@/shared/navigation';

import {RetryOrLogout} from './ProfileGate';
import {useShellScreens} from './shellScreens';

/**
 * Merges this route into React Navigation's global list, so that navigating to it is type-checked.
 * `undefined` means that it takes no parameters. It exists for the compiler alone.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ClientTabNavigator: undefined;
    }
  }
}

// Exported here because the widgets are part of this lazily loaded code.
export {preloadWidgets} from '@/features/home';

/**
 * Created once, outside the component: a new object on each render would have new component types,
 * and React would unmount the screens and lose their state.
 */
const Stack = StackNavigator();

/** The tabs stay mounted even if the server has configured none, because they open the onboarding for new clients. */
function ClientHome() {
  const {loaded} = useProfile();
  // An empty list means that no tabs are configured only once the profile has loaded. Without the
  // check of `loaded`, an empty list during loading would bring up the retry screen.
  const {navigationTabs} = useProfileApp();
  return (
    <>
      <ClientTabNavigator />
      <RetryOrLogout when={loaded && navigationTabs.length === 0} />
    </>
  );
}

/** To add a screen, add it to the hook of its feature. */
export function ClientNavigator() {
  const {trackEvent} = useAnalyticsTracker();
  // The empty list of dependencies keeps a new `trackEvent` function from sending the event again.
  // It is sent again only if the navigator is mounted anew.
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
    // oxlint-disable-next-line react/exhaustive-deps -- once per login
  }, []);

  // The calls between the screens are hooks, so they must run on every render and in the same
  // order: none may be put behind a condition here. A feature that wants to leave out a screen has
  // to do so in what its hook returns. The tabs stay first because a stack without an
  // `initialRouteName` opens its first screen.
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
