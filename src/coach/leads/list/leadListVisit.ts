import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect, useSyncExternalStore} from 'react';

import {getServerTime} from '@/core/graphql/serverClock';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {useRefreshOnReturn} from '@/shared/navigation';

import {useLeads, useNewestLeadTime} from './useLeads';

/** In milliseconds, and shared by all coaches who use this device. */
export const LEAD_LIST_SCREEN_LAST_VISITED_AT_KEY = 'LEAD_LIST_SCREEN_LAST_VISITED_AT';

const readLastVisit = () => keyValueStore.get(LEAD_LIST_SCREEN_LAST_VISITED_AT_KEY);

/** Also true if the coach has never opened the list. */
export function useHasUnseenLeads() {
  const {leads, refresh} = useLeads('all');
  useAppStateEffect({onForeground: refresh});
  useEffect(() => notifications.onReceived(refresh), [refresh]);

  const visitedAt = useSyncExternalStore(keyValueStore.onChange, readLastVisit, readLastVisit);
  if (!visitedAt) return true;
  const newest = leads[0]?.createdAt;
  return Boolean(newest) && new Date(newest!).getTime() > parseInt(visitedAt, 10);
}

/** Marks all leads as seen when the list is opened and when a new lead arrives while it is open. */
export function useLeadListScreenRefresh() {
  const newest = useNewestLeadTime();
  const saveVisit = useCallback(() => {
    // Use the server's time: if the device clock is wrong, seen leads would stay new or new ones would be missed.
    const time = newest ? new Date(newest).getTime() : getServerTime();
    keyValueStore.set(LEAD_LIST_SCREEN_LAST_VISITED_AT_KEY, String(time));
  }, [newest]);
  useFocusEffect(saveVisit);
  useRefreshOnReturn(saveVisit, {onlyFromBackground: true});
}
