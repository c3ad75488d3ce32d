import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect, useSyncExternalStore} from 'react';

import {getServerTime} from '@/core/graphql/serverClock';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {useRefreshOnReturn} from '@/shared/navigation';

import {useLeads, useNewestLeadTime} from './useLeads';

/** In milliseconds, whoever of the phone's coaches it was. */
export const LEAD_LIST_SCREEN_LAST_VISITED_AT_KEY = 'LEAD_LIST_SCREEN_LAST_VISITED_AT';

const readVisit = () => keyValueStore.get(LEAD_LIST_SCREEN_LAST_VISITED_AT_KEY);

/** Whether a lead has come since the coach last looked at the list. Who never has is shown where it is. */
export function useHasUnseenLeads() {
  const {leads, refresh} = useLeads('all');
  useAppStateEffect({onForeground: refresh});
  useEffect(() => notifications.onReceived(refresh), [refresh]);

  const visitedAt = useSyncExternalStore(keyValueStore.onChange, readVisit, readVisit);
  if (!visitedAt) return true;
  const newest = leads[0]?.createdAt;
  return Boolean(newest) && new Date(newest!).getTime() > parseInt(visitedAt, 10);
}

/** Notes that the coach has seen the list: when it comes to the front, and when a new lead comes into it. */
export function useLeadListScreenRefresh() {
  const newest = useNewestLeadTime();
  const noteVisit = useCallback(() => {
    // By the server's clock: on a phone that is behind, what was seen would stay new, and on one that is ahead the next is missed.
    const time = newest ? new Date(newest).getTime() : getServerTime();
    keyValueStore.set(LEAD_LIST_SCREEN_LAST_VISITED_AT_KEY, String(time));
  }, [newest]);
  useFocusEffect(noteVisit);
  useRefreshOnReturn(noteVisit, {onlyOfApp: true});
}
