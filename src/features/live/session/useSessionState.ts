import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect, useState} from 'react';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {useRefreshOnReturn} from '@/shared/navigation';

import {advanceState, type LiveSessionState, type Session} from './sessionState';

/** Never returns to an earlier state. */
export function useSessionState(session: Session): LiveSessionState {
  const client = useApolloClient();
  const [lastState, setLastState] = useState<LiveSessionState>('notStarted');
  const state = advanceState(lastState, session);
  if (state !== lastState) setLastState(state);

  const hasEnded = state === 'ended';
  useEffect(() => {
    // Updates the coach's Live tab and the clients' banner.
    if (hasEnded) client.query({query: LiveSessionDocument}).catch(() => undefined);
  }, [client, hasEnded]);
  return state;
}

/** Refetches on return and on notifications, and every `interval` unless it is null. */
export function useSessionPolling(refetch: () => Promise<unknown>, interval: number | null) {
  const refresh = useCallback(() => void refetch().catch(() => undefined), [refetch]);
  // The coach may start early, which clients learn from a notification.
  useRefreshOnReturn(refresh, {onlyFromBackground: true, withNotifications: true});
  useEffect(() => {
    if (interval === null) return;
    const timer = setInterval(refresh, interval);
    return () => clearInterval(timer);
  }, [refresh, interval]);
}
