/*
 * Builds the hold menu of a message from the viewer's role and permissions, the conversation's
 * state and who wrote the message. Marking as unread and deleting depend on these, while copying
 * is offered for every message and comes last.
 */
import {setStringAsync} from 'expo-clipboard';

import {useProfile} from '@/core/profile/useProfile';
import {useMessengerTranslation} from '@/i18n';
import type {HoldMenuItem} from '@/shared/hold-menu';

import type {MessageItemProps} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';
import {hasMedia} from './attachments';

export function useMessageMenu({message, isOwn}: MessageItemProps): HoldMenuItem[] {
  const {t} = useMessengerTranslation();
  const {permissions} = useProfile();
  const {isCoach, isReadOnly, archiveMessage, markMessageUnread} = useConversation();

  const items: HoldMenuItem[] = [];
  if (isCoach && !isOwn && !isReadOnly && permissions.canMarkMessagesAsUnread) {
    items.push({
      text: t('conversation.mark_as_unread'),
      icon: 'email-mark-as-unread',
      onPress: () => markMessageUnread(message.id),
    });
  }
  // Clients can delete their media, but not text, as the coach has probably read it.
  if (isOwn && !isReadOnly && (isCoach || hasMedia(message))) {
    items.push({text: t('delete'), icon: 'delete-outline', onPress: () => archiveMessage(message.id)});
  }
  // `onPress` discards the promise, so a failed copy must be caught here or its rejection would go
  // unhandled. A message without a body copies an empty string.
  const copy = () => setStringAsync(message.body ?? '').catch((error: unknown) => console.warn(error));
  items.push({text: t('copy'), icon: 'content-copy', onPress: () => void copy()});
  return items;
}
