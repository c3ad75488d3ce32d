import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {
  LiveSession_SendMessageDocument,
  LiveSessionChatHistoryQueryDocument,
} from '@/api/operations/live/LiveSessionChat.generated';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';
import {useSaveEach} from '@/shared/form';

import type {LiveSessionChatMessage} from './chatMessages';
import {untilLater} from './useLiveSessionChat';

interface SendOptions {
  liveSessionId: string;
  newest: LiveSessionChatMessage | undefined;
  onSent: () => void;
}

/** Sends a chat message, once, and gives whether it has arrived. The same text again after a failure is the same message. */
export function useSendMessage({liveSessionId, newest, onSent}: SendOptions) {
  const client = useApolloClient();
  const {firstName} = useProfile();
  const {save} = useSaveEach({module: 'LiveSessionScreenLiveChat'});
  /** What was the newest message before each text was first sent. */
  const sentAfter = useRef(new Map<string, LiveSessionChatMessage | undefined>());

  return async (text: string) => {
    if (!sentAfter.current.has(text)) sentAfter.current.set(text, newest);
    const before = sentAfter.current.get(text);
    const hasArrived = async () => {
      const {liveSession} = await askServer(client, LiveSessionChatHistoryQueryDocument, {
        liveSessionId,
        until: untilLater(),
      });
      return (liveSession?.messages ?? []).some(
        message =>
          message.text === text &&
          Boolean(message.profile?.name?.startsWith(firstName ?? '')) &&
          (!before || Date.parse(message.createdAt!) > before.createdAt),
      );
    };
    const send = () => client.mutate({mutation: LiveSession_SendMessageDocument, variables: {liveSessionId, text}});
    const isSent = await save(text, send, {hasArrived, onSaved: onSent});
    if (isSent) sentAfter.current.delete(text);
    return isSent;
  };
}
