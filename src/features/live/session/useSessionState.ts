import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect, useState} from 'react';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {useRefreshOnReturn} from '@/shared/navigation';

import {advanceState, type LiveSessionState, type Session} from './sessionState';

/** Where the session stands for this screen: "ended" is final. */
export function useSessionState(session: Session): LiveSessionState {
  const client = useApolloClient();
  const [known, setKnown] = useState<LiveSessionState>('notStarted');
  const state = advanceState(known, session);
  if (state !== known) setKnown(state);

  const hasEnded = state === 'ended';
  useEffect(() => {
    // Takes the session off the coach's tab and the clients' Today.
    if (hasEnded) client.query({query: LiveSessionDocument}).catch(() => undefined);
  }, [client, hasEnded]);
  return state;
}

/** Asks for the session again when something may have happened to it, and every `interval` where nobody tells of it. */
export function useSessionPolling(refetch: () => Promise<unknown>, interval: number | null) {
  const refresh = useCallback(() => void refetch().catch(() => undefined), [refetch]);
  // A coach may start earlier than planned: clients are told by a notification.
  useRefreshOnReturn(refresh, {onlyOfApp: true, withNotifications: true});
  useEffect(() => {
    if (interval === null) return;
    const timer = setInterval(refresh, interval);
    return () => clearInterval(timer);
  }, [refresh, interval]);
}
