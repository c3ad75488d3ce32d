/*
 * Builds the stack of screens for a coach: the tabs come first, and hooks of the features add the
 * rest to the same navigator. Some of these hooks, such as those for groups, lessons and settings,
 * also serve the client's navigator, so a change in them reaches both kinds of user.
 */
import {useEffect} from 'react';

import {useClientInfoScreens} from '@/coach/client-info';
import {useClientListScreens} from '@/coach/client-list';
import {useLeadScreens} from '@/coach/leads';
import {useClientNotesScreens} from '@/coach/notes';
import {useLeadOfferScreens} from '@/coach/offers';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useSettingsScreens} from '@/features/account';
import {useActivityTrackingScreens} from '@/features/activities';
import {useGroupsScreens} from '@/features/groups';
import {useLessonScreens} from '@/features/lessons';
import {useLiveSessionScreens} from '@/features/live';
import {useCoachConversationScreens} from '@/features/messenger';
import {useStoriesScreens} from '@/features/stories';
import {StackNavigator} from '@/shared/navigation';

import {CoachTabNavigator} from './CoachTabNavigator';
import {useShellScreens} from './shellScreens';

/**
 * Adds the route to React Navigation's global types; other files add theirs to the same interface.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CoachTabNavigator: undefined;
    }
  }
}

/**
 * Must stay outside the component, or each render would create new component types and remount the
 * screens.
 */
const Stack = StackNavigator();

/** To add a screen, add it to the hook of its feature. */
export function CoachNavigator() {
  const {trackEvent} = useAnalyticsTracker();
  // Runs on mount only, so a re-render or a new `trackEvent` doesn't count as another start.
  useEffect(() => {
    trackEvent({feature: 'Application', action: 'CoachAppLoaded', pageOrScreen: 'Chat'});
    // oxlint-disable-next-line react/exhaustive-deps -- once per login
  }, []);

  // The hooks called among the children must run unconditionally and in a fixed order. The tabs
  // are the first child and therefore the screen that opens.
  return (
    <Stack.Navigator screenOptions={{headerTitleAlign: 'center'}}>
      <Stack.Screen name="CoachTabNavigator" component={CoachTabNavigator} options={{headerShown: false}} />
      {useShellScreens({Stack})}
      {useClientListScreens({Stack})}
      {useClientInfoScreens({Stack})}
      {useClientNotesScreens({Stack})}
      {useLeadScreens({Stack})}
      {useLeadOfferScreens({Stack})}
      {useCoachConversationScreens({Stack})}
      {useGroupsScreens({Stack})}
      {useSettingsScreens({Stack})}
      {useActivityTrackingScreens({Stack})}
      {useLessonScreens({Stack})}
      {useLiveSessionScreens({Stack})}
      {useStoriesScreens({Stack})}
    </Stack.Navigator>
  );
}
