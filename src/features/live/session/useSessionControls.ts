/*
 * Wraps the start and end mutations in `useSave`, each with a check that asks the server whether
 * the change was applied. The two are linked by the `starting` promise: `end` waits for a start in
 * progress, so that the requests can't overtake each other.
 */
import {useApolloClient} from '@apollo/client/react';
import {useRef, useState} from 'react';

import {
  EndLiveSessionDocument,
  FetchLiveSessionDocument,
  StartLiveSessionDocument,
} from '@/api/operations/live/LiveSession.generated';
import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useCloseWhenDone, useSave} from '@/shared/form';

interface SessionCallbacks {
  onStarted: (startedAt: number) => void;
  /** The coach has ended the session before it started. It stays scheduled. */
  onNeverStarted: () => void;
}

/** Starts and ends a session, each exactly once even if a response is lost. Closes the screen after the end. */
export function useSessionControls(liveSessionId: string, {onStarted, onNeverStarted}: SessionCallbacks) {
  const client = useApolloClient();
  const variables = {liveSessionId};
  const {isSaving: isStarting, save: saveStart} = useSave({
    module: 'liveSession',
    changes: [FetchLiveSessionDocument, LiveSessionDocument],
  });
  const {
    isSaving: isEnding,
    isSaved: hasEnded,
    save: saveEnd,
  } = useSave({module: 'liveSession', changes: [LiveSessionDocument], once: true});
  useCloseWhenDone(hasEnded);
  const [hasEndFailed, setHasEndFailed] = useState(false);

  const fetchSession = async () => (await queryUncached(client, FetchLiveSessionDocument, variables)).liveSession;

  // Set only while a start is in progress. It resolves to false if the start wasn't saved, and
  // `??=` below makes repeated taps share one request.
  const starting = useRef<Promise<boolean>>(undefined);
  const start = () => {
    // Taken at the tap, so the time spent on the request counts towards the session.
    const startedAt = Date.now();
    const send = async () => {
      const response = await client.mutate({mutation: StartLiveSessionDocument, variables});
      const {token, channelName} = response.data?.startLiveSession ?? {};
      // A response without these values can't be used to join, so treat it as a failure.
      if (!token || !channelName) throw new Error('Live session token or channel name is missing!');
    };
    starting.current ??= saveStart(send, {
      isApplied: async () => Boolean((await fetchSession())?.token),
      onSaved: () => onStarted(startedAt),
    }).finally(() => {
      starting.current = undefined;
    });
  };

  const end = async () => {
    const send = async () => {
      // Undefined means that no start was in progress, so the end request is sent. After false,
      // the server is asked too, because the start may have been applied although its response was
      // lost.
      const hasStarted = await starting.current;
      // The session never started, so there is nothing to end.
      if (hasStarted === false && !(await fetchSession())?.token) return onNeverStarted();
      return client.mutate({mutation: EndLiveSessionDocument, variables});
    };
    const isSaved = await saveEnd(send, {
      isApplied: async () => Boolean((await fetchSession())?.endAt),
      // Goes through `end` again rather than only resending, so that `hasEndFailed` reflects the
      // latest attempt.
      onTryAgain: () => void end(),
    });
    setHasEndFailed(!isSaved);
  };
  return {isStarting, isEnding, hasEnded, hasEndFailed, start, end};
}
