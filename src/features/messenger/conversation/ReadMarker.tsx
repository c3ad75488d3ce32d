import {useApolloClient} from '@apollo/client/react';
import {useIsFocused} from '@react-navigation/native';
import {useEffect, useRef} from 'react';

import {ClientListMessagesReadDocument} from '@/api/operations/clients/MessagesRead.generated';
import {ClientTabNavigatorCommunicationTabIcon_MessagesDocument} from '@/api/operations/home/TabIcons.generated';
import {ChatListMessagesReadDocument} from '@/api/operations/messenger/ChatList.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onRetryTriggered} from '@/core/retryTrigger';
import {useIsAppActive} from '@/core/useAppStateEffect';
import {markMessagesRead} from '@/shared/conversation';

import {isMessage} from '../model/chatEvents';
import type {ChatEvent} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';

interface ReadMarkerProps {
  events: readonly ChatEvent[];
  /** Incremented with every response that contains the newest events. */
  responseCount: number;
  /** False while the user reads older messages, so new ones aren't visible. */
  isAtBottom: boolean;
}

const isUnseenByClient = (event: ChatEvent) =>
  isMessage(event) && (event.isFromCoach ? !event.readAt : Boolean(event.reaction && !event.reactionReadAt));
const isUnseenByCoach = (event: ChatEvent) => isMessage(event) && !event.isFromCoach && !event.readAt;

/**
 * Marks the conversation as read when new messages appear at the bottom, and for clients also whenever it is opened. A
 * separate component that renders nothing, so that focus changes don't re-render the list.
 */
export function ReadMarker({events, responseCount, isAtBottom}: ReadMarkerProps) {
  const {isCoach} = useConversation();
  const isFocused = useIsFocused();
  const isVisible = useIsAppActive() && isFocused;
  const unseen = events.filter(isCoach ? isUnseenByCoach : isUnseenByClient).map(({id}) => id);
  const marked = useRef<readonly string[]>(undefined);
  // The server marks everything as read, so wait until the newest messages are loaded.
  const handledResponses = useRef(0);
  const markRead = useMarkRead();

  const markReadIfVisible = useLatestCallback(async () => {
    const markedBefore = marked.current;
    if (!isVisible) {
      marked.current = undefined;
      // A coach's chat isn't refetched on return from another screen.
      if (!isCoach) handledResponses.current = responseCount;
      return;
    }
    if (!isAtBottom || responseCount === handledResponses.current) return;
    if ((markedBefore || isCoach) && unseen.every(id => markedBefore?.includes(id))) return;
    marked.current = unseen;
    if (!(await markRead()) && marked.current === unseen) marked.current = undefined;
  });
  useEffect(() => {
    markReadIfVisible();
  }, [markReadIfVisible, isVisible, isAtBottom, responseCount, events]);
  useEffect(() => onRetryTriggered(markReadIfVisible), [markReadIfVisible]);
  return null;
}

/** Returns whether the server has confirmed. The unread badges are only cleared then. */
function useMarkRead() {
  const client = useApolloClient();
  const {profileId, isCoach} = useConversation();
  return async () => {
    if (isCoach) return markMessagesRead(client, ClientListMessagesReadDocument, profileId);
    if (!(await markMessagesRead(client, ChatListMessagesReadDocument, profileId))) return false;
    client.cache.updateQuery({query: ClientTabNavigatorCommunicationTabIcon_MessagesDocument}, data => {
      if (!data?.me?.profile) return undefined;
      const {me} = data;
      const readAt = new Date().toISOString();
      const messages = me.profile!.messages?.map(message =>
        message.isFromCoach && !message.readAt ? {...message, readAt} : message,
      );
      return {
        ...data,
        me: {...me, profile: {...me.profile!, messages: messages ?? null, hasUnreadMessageReaction: false}},
      };
    });
    return true;
  };
}
