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
  /** Grows with each answer that has brought the newest entries. */
  answerCount: number;
  /** False while the user reads further up: messages that arrive then are not visible. */
  isNewestShown: boolean;
}

const isUnseenByClient = (event: ChatEvent) =>
  isMessage(event) && (event.isFromCoach ? !event.readAt : Boolean(event.reaction && !event.reactionReadAt));
const isUnseenByCoach = (event: ChatEvent) => isMessage(event) && !event.isFromCoach && !event.readAt;

/**
 * Marks the conversation as read when new messages appear at the bottom, and for a client also whenever it is opened. Renders
 * nothing, so that a focus change re-renders nothing else.
 */
export function ReadMarker({events, answerCount, isNewestShown}: ReadMarkerProps) {
  const {isCoach} = useConversation();
  const isFocused = useIsFocused();
  const isInFront = useIsAppActive() && isFocused;
  const unseen = events.filter(isCoach ? isUnseenByCoach : isUnseenByClient).map(({id}) => id);
  const marked = useRef<readonly string[]>(undefined);
  // The server marks all that there is: what the phone knew before may lack the latest.
  const answersBefore = useRef(0);
  const markRead = useMarkRead();

  const look = useLatestCallback(async () => {
    const known = marked.current;
    if (!isInFront) {
      marked.current = undefined;
      // A coach's chat isn't refetched on return from another screen.
      if (!isCoach) answersBefore.current = answerCount;
      return;
    }
    if (!isNewestShown || answerCount === answersBefore.current) return;
    if ((known || isCoach) && unseen.every(id => known?.includes(id))) return;
    marked.current = unseen;
    if (!(await markRead()) && marked.current === unseen) marked.current = undefined;
  });
  useEffect(() => {
    look();
  }, [look, isInFront, isNewestShown, answerCount, events]);
  useEffect(() => onRetryTriggered(look), [look]);
  return null;
}

/** The dots go out with the server's answer. Gives whether it has come. */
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
