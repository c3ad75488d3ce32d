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
  const clientListScreens = useClientListScreens({Stack});
  const clientInfoScreens = useClientInfoScreens({Stack});
  const clientNotesScreens = useClientNotesScreens({Stack});
  const leadScreens = useLeadScreens({Stack});
  const leadOfferScreens = useLeadOfferScreens({Stack});
  const conversationScreens = useCoachConversationScreens({Stack});
  const groupsScreens = useGroupsScreens({Stack});
  const settingsScreens = useSettingsScreens({Stack});
  const activityTrackingScreens = useActivityTrackingScreens({Stack});
  const lessonScreens = useLessonScreens({Stack});
  const liveSessionScreens = useLiveSessionScreens({Stack});
  const storiesScreens = useStoriesScreens({Stack});
  return (
    <Stack.Navigator screenOptions={{headerTitleAlign: 'center'}}>
      <Stack.Screen name="CoachTabNavigator" component={CoachTabNavigator} options={{headerShown: false}} />
      {shellScreens}
      {clientListScreens}
      {clientInfoScreens}
      {clientNotesScreens}
      {leadScreens}
      {leadOfferScreens}
      {conversationScreens}
      {groupsScreens}
      {settingsScreens}
      {activityTrackingScreens}
      {lessonScreens}
      {liveSessionScreens}
      {storiesScreens}
    </Stack.Navigator>
  );
}
