import {useApolloClient} from '@apollo/client/react';
import {useIsFocused} from '@react-navigation/native';
import {useCallback, useEffect, useRef, useState} from 'react';
import {AppState, type AppStateStatus} from 'react-native';

import {ClientTabNavigatorCommunicationTabIcon_MessagesDocument} from '@/api/operations/home/TabIcons.generated';
import {ChatListMessagesReadDocument} from '@/api/operations/messenger/ChatList.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onSecondChance} from '@/core/secondChance';
import {useAppStateEffect} from '@/core/useAppStateEffect';

import {isMessage} from './chatEvents';
import type {ChatEvent} from './chatItem.types';
import {useConversation} from './ConversationContext';

interface ReadMarkerProps {
  events: readonly ChatEvent[];
  /** Not while the client reads further up: what arrives then is not seen. */
  isNewestShown: boolean;
}

const isUnseen = (event: ChatEvent) =>
  isMessage(event) && (event.isFromCoach ? !event.readAt : Boolean(event.reaction && !event.reactionReadAt));

/**
 * Tells the server that the client has seen the conversation: when it comes to the front, and when it brings something from the
 * coach while it is there. Draws nothing, so that coming to the front redraws nothing.
 */
export function ReadMarker({events, isNewestShown}: ReadMarkerProps) {
  const {profileId} = useConversation();
  const isFocused = useIsFocused();
  const isInFront = useIsAppActive() && isFocused;
  const unseen = events.filter(isUnseen).map(({id}) => id);
  const marked = useRef<readonly string[]>(undefined);
  const markRead = useMarkRead(profileId);

  const look = useLatestCallback(async () => {
    const known = marked.current;
    if (!isInFront) marked.current = undefined;
    else if (isNewestShown && (!known || unseen.some(id => !known.includes(id)))) {
      marked.current = unseen;
      if (!(await markRead()) && marked.current === unseen) marked.current = undefined;
    }
  });
  useEffect(() => {
    look();
  }, [look, isInFront, isNewestShown, events]);
  useEffect(() => onSecondChance(look), [look]);
  return null;
}

function useIsAppActive() {
  const [isActive, setIsActive] = useState(AppState.currentState !== 'background');
  const onChange = useCallback((state: AppStateStatus) => setIsActive(state === 'active'), []);
  useAppStateEffect({onChange});
  return isActive;
}

/** The dots go out with the server's answer. Gives whether it has come. */
function useMarkRead(profileId: string) {
  const client = useApolloClient();
  return async () => {
    try {
      await client.mutate({
        mutation: ChatListMessagesReadDocument,
        variables: {profileId},
        context: {isRepeatable: true},
      });
    } catch {
      return false; // the dots are right: the coach isn't told that it was read
    }
    client.cache.modify({
      id: client.cache.identify({__typename: 'Profile', id: profileId}),
      fields: {unreadMessageCount: () => 0},
    });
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
