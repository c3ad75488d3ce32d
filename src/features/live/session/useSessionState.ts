import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect, useState} from 'react';

import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {notifications} from '@/platform/notifications';
import {useRefreshOnReturn} from '@/shared/navigation';

import {getTimeUntilSoon, type LiveSessionState, moveOn, type Session} from './sessionState';

/** The longest that a timer can wait. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** Turns true at the mark by itself, however long the screen has been open. */
export function useIsSoon(session: Session) {
  const [now, setNow] = useState(Date.now);
  const timeLeft = getTimeUntilSoon(session, now);
  useEffect(() => {
    if (timeLeft <= 0 || timeLeft === Infinity) return;
    const timer = setTimeout(() => setNow(Date.now()), Math.min(timeLeft + 1, LONGEST_TIMER_MS));
    return () => clearTimeout(timer);
  }, [timeLeft]);
  return timeLeft <= 0;
}

/** Where the session stands for this screen: "ended" is final. */
export function useSessionState(session: Session): LiveSessionState {
  const client = useApolloClient();
  const [known, setKnown] = useState<LiveSessionState>('notStarted');
  const state = moveOn(known, session);
  if (state !== known) setKnown(state);

  const hasEnded = state === 'ended';
  useEffect(() => {
    // Takes the session off the coach's tab and the clients' Today.
    if (hasEnded) client.query({query: LiveSessionDocument}).catch(() => undefined);
  }, [client, hasEnded]);
  return state;
}

/** Asks for the session again when something may have happened to it, and every `interval` where nobody tells of it. */
export function useSessionNews(refetch: () => Promise<unknown>, interval: number | null) {
  const refresh = useCallback(() => void refetch().catch(() => undefined), [refetch]);
  useRefreshOnReturn(refresh, {onlyOfApp: true});
  // A coach may start earlier than planned: clients are told by a notification.
  useEffect(() => notifications.onReceived(refresh), [refresh]);
  useEffect(() => {
    if (interval === null) return;
    const timer = setInterval(refresh, interval);
    return () => clearInterval(timer);
  }, [refresh, interval]);
}
