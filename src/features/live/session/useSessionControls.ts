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

interface Steps {
  onStarted: (startedAt: number) => void;
  /** The session was ended before it had begun. It stays planned. */
  onNeverStarted: () => void;
}

/** Starts a coach's session and ends it, each once, also when an answer gets lost. The screen closes with the end. */
export function useSessionControls(liveSessionId: string, {onStarted, onNeverStarted}: Steps) {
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

  /** Asks the server what a lost answer has left open. */
  const look = async () => (await queryUncached(client, FetchLiveSessionDocument, variables)).liveSession;

  const starting = useRef<Promise<boolean>>(undefined);
  const start = () => {
    const startedAt = Date.now();
    const send = async () => {
      const answer = await client.mutate({mutation: StartLiveSessionDocument, variables});
      const {token, channelName} = answer.data?.startLiveSession ?? {};
      if (!token || !channelName) throw new Error('Live session token or channel name is missing!');
    };
    starting.current ??= saveStart(send, {
      isApplied: async () => Boolean((await look())?.token),
      onSaved: () => onStarted(startedAt),
    }).finally(() => {
      starting.current = undefined;
    });
  };

  const end = async () => {
    const send = async () => {
      const hasStarted = await starting.current;
      // Nobody has been called.
      if (hasStarted === false && !(await look())?.token) return onNeverStarted();
      return client.mutate({mutation: EndLiveSessionDocument, variables});
    };
    const isSaved = await saveEnd(send, {
      isApplied: async () => Boolean((await look())?.endAt),
      onTryAgain: () => void end(),
    });
    setHasEndFailed(!isSaved);
  };
  return {isStarting, isEnding, hasEnded, hasEndFailed, start, end};
}
