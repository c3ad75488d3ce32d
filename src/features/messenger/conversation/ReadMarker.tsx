import {useApolloClient} from '@apollo/client/react';
import {useIsFocused} from '@react-navigation/native';
import {useEffect, useRef} from 'react';

import {ClientTabNavigatorCommunicationTabIcon_MessagesDocument} from '@/api/operations/home/TabIcons.generated';
import {ChatListMessagesReadDocument} from '@/api/operations/messenger/ChatList.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onSecondChance} from '@/core/secondChance';
import {useIsAppActive} from '@/core/useAppStateEffect';
import {markMessagesRead} from '@/shared/conversation';

import {isMessage} from '../model/chatEvents';
import type {ChatEvent} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';

interface ReadMarkerProps {
  events: readonly ChatEvent[];
  /** Grows with each answer that has brought the newest entries. */
  answerCount: number;
  /** Not while the client reads further up: what arrives then is not seen. */
  isNewestShown: boolean;
}

const isUnseen = (event: ChatEvent) =>
  isMessage(event) && (event.isFromCoach ? !event.readAt : Boolean(event.reaction && !event.reactionReadAt));

/**
 * Tells the server that the client has seen the conversation: once it stands there as it is now, and when it brings something
 * from the coach while it is in front. Draws nothing, so that coming to the front redraws nothing.
 */
export function ReadMarker({events, answerCount, isNewestShown}: ReadMarkerProps) {
  const {profileId} = useConversation();
  const isFocused = useIsFocused();
  const isInFront = useIsAppActive() && isFocused;
  const unseen = events.filter(isUnseen).map(({id}) => id);
  const marked = useRef<readonly string[]>(undefined);
  // The server marks all that there is: what the phone knew before may lack the latest.
  const answersBefore = useRef(0);
  const markRead = useMarkRead(profileId);

  const look = useLatestCallback(async () => {
    const known = marked.current;
    if (!isInFront) {
      marked.current = undefined;
      answersBefore.current = answerCount;
      return;
    }
    if (!isNewestShown || answerCount === answersBefore.current) return;
    if (known && unseen.every(id => known.includes(id))) return;
    marked.current = unseen;
    if (!(await markRead()) && marked.current === unseen) marked.current = undefined;
  });
  useEffect(() => {
    look();
  }, [look, isInFront, isNewestShown, answerCount, events]);
  useEffect(() => onSecondChance(look), [look]);
  return null;
}

/** The dots go out with the server's answer. Gives whether it has come. */
function useMarkRead(profileId: string) {
  const client = useApolloClient();
  return async () => {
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
