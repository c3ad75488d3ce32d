import {createContext, useContext} from 'react';

import type {ChatConversationMobileQuery} from '@/api/operations/messenger/Conversation.generated';

type ConversationNode = Extract<ChatConversationMobileQuery['node'], {__typename: 'Client'}>;

/** The conversation's client. */
export type ClientProfile = NonNullable<ConversationNode['profile']>;

/** What stays the same while a conversation is open: a change redraws every entry that reads it. */
export interface Conversation {
  /** The client's, whoever looks at it. */
  profileId: string;
  /** The viewer is the coach. */
  isCoach: boolean;
  /** The client's chat is switched off: one may read, and copy. */
  isReadOnly: boolean;
  /** Who the viewer writes with. */
  otherPerson: {name: string; avatarPath?: string | null};
  /** Shows the newest entry, at once. */
  scrollToNewest: () => void;
  /** Brings what is new. It never fails: what was known stays. */
  refetch: () => Promise<void>;
  /** Deletes a message, and tells when that has failed. */
  archiveMessage: (messageId: string) => void;
  /** For a coach: marks a client's message, and those after it, as unread. */
  markMessageUnread: (messageId: string) => void;
}

export const ConversationContext = createContext<Conversation | null>(null);

/** The conversation that a component stands in. */
export function useConversation() {
  const conversation = useContext(ConversationContext);
  if (!conversation) throw new Error('useConversation must be used inside a conversation');
  return conversation;
}
