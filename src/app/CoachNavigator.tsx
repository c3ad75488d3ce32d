import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useSettingsScreens} from '@/features/account';
import {useActivityTrackingScreens} from '@/features/activities';
import {useCoachConversationScreens} from '@/features/messenger';
import {useStoriesScreens} from '@/features/stories';
import {StackNavigator} from '@/shared/navigation';

import {CoachTabNavigator} from './CoachTabNavigator';
import {useShellScreens} from './shellScreens';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CoachTabNavigator: undefined;
    }
  }
}

const Stack = StackNavigator();

/** Every screen of a signed-in coach: the tabs first, then what each room registers. */
export function CoachNavigator() {
  const {trackEvent} = useAnalyticsTracker();
  useEffect(() => {
    trackEvent({feature: 'Application', action: 'CoachAppLoaded', pageOrScreen: 'Chat'});
    // oxlint-disable-next-line react/exhaustive-deps -- once for each sign-in
  }, []);

  const shellScreens = useShellScreens({Stack});
  const conversationScreens = useCoachConversationScreens({Stack});
  const settingsScreens = useSettingsScreens({Stack});
  const activityTrackingScreens = useActivityTrackingScreens({Stack});
  const storiesScreens = useStoriesScreens({Stack});
  return (
    <Stack.Navigator screenOptions={{headerTitleAlign: 'center'}}>
      <Stack.Screen name="CoachTabNavigator" component={CoachTabNavigator} options={{headerShown: false}} />
      {shellScreens}
      {conversationScreens}
      {settingsScreens}
      {activityTrackingScreens}
      {storiesScreens}
    </Stack.Navigator>
  );
}
