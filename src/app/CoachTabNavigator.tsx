/*
 * Shows a coach's tabs: the chat is always there, while leads, live sessions and groups depend on
 * feature flags, and groups also on a query. The navigator loads the groups and refetches them
 * when the app comes to the foreground or a notification arrives. The icon of the groups tab reads
 * the same query from Apollo's cache, so a refetch updates its badge without passing props.
 */
import {useQuery} from '@apollo/client/react';
import {useCallback, useEffect} from 'react';

import {CoachTabNavigator_GroupsDocument} from '@/api/operations/home/TabIcons.generated';
import {getClientListScreen} from '@/coach/client-list';
import {getLeadListScreen, useHasUnseenLeads} from '@/coach/leads';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {usePushPermissionOffer} from '@/features/account';
import {getLiveSessionListScreen} from '@/features/live';
import {getGroupListScreen} from '@/features/messenger';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {notifications} from '@/platform/notifications';
import {TabIcon, type TabIconProps, Tabs, topHeader, usePreloadedTabs} from '@/shared/navigation/tabs';
import {StatusBar} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';

/**
 * These routes are declared for React Navigation's type checks even if a coach's flags leave out
 * their tabs.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ClientListScreen: undefined;
      LeadListScreen: undefined;
      LiveSessionListScreen: undefined;
      GroupListScreen: undefined;
    }
  }
}

/**
 * Kept outside the component so that the preloading hook gets the same array on each render. It
 * lists the screens of all four tabs, whatever the flags say.
 */
const tabScreens = [getClientListScreen, getLeadListScreen, getLiveSessionListScreen, getGroupListScreen];

export function CoachTabNavigator() {
  usePushPermissionOffer();
  usePreloadedTabs(tabScreens);
  const {mobileLeadManagement, liveSession, coachStories, hideClientGroupsMobile} = useCoachFeatures();
  const {groups, isUnknown, refetch} = useClientGroups();
  const {t} = useMobileTranslation();
  const {t: tMessenger} = useMessengerTranslation();

  // Stays the same function as long as `refetch` does, so the subscription below isn't renewed on
  // each render.
  const refreshBadges = useCallback(() => void refetch().catch(() => undefined), [refetch]); // keep the old badges on errors
  useAppStateEffect({onForeground: refreshBadges});
  // The effect returns what `onReceived` returns, which React calls to unsubscribe on unmount or
  // before it subscribes again.
  useEffect(() => notifications.onReceived(refreshBadges), [refreshBadges]);

  return (
    <>
      <StatusBar />
      <Tabs.Navigator>
        <Tabs.Screen
          name="ClientListScreen"
          getComponent={getClientListScreen}
          options={{
            title: tMessenger('conversation.chat.navigation_title'),
            tabBarIcon: ClientsTabIcon,
            tabBarButtonTestID: 'Chat',
          }}
        />
        {mobileLeadManagement && (
          <Tabs.Screen
            name="LeadListScreen"
            getComponent={getLeadListScreen}
            options={{...topHeader, title: t('leads.title'), tabBarIcon: LeadsTabIcon}}
          />
        )}
        {liveSession && (
          <Tabs.Screen
            name="LiveSessionListScreen"
            getComponent={getLiveSessionListScreen}
            options={{
              title: t(coachStories ? 'live_session.live_and_stories' : 'live_session.navigation_title'),
              tabBarIcon: LiveTabIcon,
              tabBarButtonTestID: 'LiveSession',
            }}
          />
        )}
        {(groups.length > 0 || isUnknown) && !hideClientGroupsMobile && (
          <Tabs.Screen
            name="GroupListScreen"
            getComponent={getGroupListScreen}
            options={{
              ...topHeader,
              title: t('groups.navigation_title'),
              tabBarIcon: GroupsTabIcon,
              tabBarButtonTestID: 'Groups',
            }}
          />
        )}
      </Tabs.Navigator>
    </>
  );
}

/**
 * `groups` is undefined both while loading and after a failure, and becomes an empty list for the
 * caller. `isUnknown` tells the failure apart: a coach with no groups gets no tab, one whose
 * groups couldn't be loaded does. The flag `hideClientGroupsMobile` overrules both.
 */
function useClientGroups() {
  const query = useQuery(CoachTabNavigator_GroupsDocument);
  const groups = query.data?.me?.coach?.clientGroups;
  // If loading fails, show the tab anyway: its screen lets the user retry.
  return {groups: groups ?? [], isUnknown: hasLoadFailed(query, groups), refetch: query.refetch};
}

const ClientsTabIcon = ({focused}: TabIconProps) => <TabIcon name="ChatIcon" focused={focused} />;
/**
 * The hook is called in the icon and not in the navigator, so it isn't run here for a coach
 * without the leads tab.
 */
const LeadsTabIcon = ({focused}: TabIconProps) => (
  <TabIcon name="LeadIcon" focused={focused} hasBadge={useHasUnseenLeads()} />
);
const LiveTabIcon = ({focused}: TabIconProps) => (
  <TabIcon name={focused ? 'LiveIcon' : 'LiveOutlineIcon'} focused={focused} />
);

/**
 * Uses the same document as the navigator, because Apollo finds the cached result by its query.
 * Another document could cause a request of its own.
 */
function GroupsTabIcon({focused}: TabIconProps) {
  // The navigator has already fetched them.
  const {data} = useQuery(CoachTabNavigator_GroupsDocument, {fetchPolicy: 'cache-first'});
  // One group with new posts is enough: counts of 0, 0 and 2 give a badge, 0 and 0 don't. Without
  // data this is undefined, which `Boolean` turns into false below.
  const hasNewPosts = data?.me?.coach?.clientGroups?.some(({newPostsCount}) => newPostsCount);
  return <TabIcon name="GroupsIcon" focused={focused} hasBadge={Boolean(hasNewPosts)} />;
}
