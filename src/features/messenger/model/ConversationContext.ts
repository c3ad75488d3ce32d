import {createContext, useContext} from 'react';

import type {ChatConversationMobileQuery} from '@/api/operations/messenger/Conversation.generated';

type ConversationNode = Extract<ChatConversationMobileQuery['node'], {__typename: 'Client'}>;

export type ClientProfile = NonNullable<ConversationNode['profile']>;

/** Keep this small and stable: every change re-renders all visible messages. */
export interface Conversation {
  /** The client's profile id, for both sides. */
  profileId: string;
  isCoach: boolean;
  /** Chat is disabled for the client. Messages can be read and copied. */
  isReadOnly: boolean;
  otherPerson: {name: string; avatarPath?: string | null};
  /** Scrolls without an animation. */
  scrollToNewest: () => void;
  /** Loads new events. Never throws, and keeps the loaded events on failure. */
  refetch: () => Promise<void>;
  /** Shows an error if it fails. */
  archiveMessage: (messageId: string) => void;
  /** For coaches: marks this message and all later ones as unread. */
  markMessageUnread: (messageId: string) => void;
}

export const ConversationContext = createContext<Conversation | null>(null);

export function useConversation() {
  const conversation = useContext(ConversationContext);
  if (!conversation) throw new Error('useConversation must be used inside a conversation');
  return conversation;
}
