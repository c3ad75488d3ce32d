import {setStringAsync} from 'expo-clipboard';

import {useProfile} from '@/core/profile/useProfile';
import {useMessengerTranslation} from '@/i18n';
import type {HoldMenuItem} from '@/shared/hold-menu';

import type {MessageItemProps} from '../model/chatItem.types';
import {useConversation} from '../model/ConversationContext';
import {hasMedia} from './attachments';

/** What can be done with a message that is held. */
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
  // A client's words have been read by then; a picture of themselves they may take back.
  if (isOwn && !isReadOnly && (isCoach || hasMedia(message))) {
    items.push({text: t('delete'), icon: 'delete-outline', onPress: () => archiveMessage(message.id)});
  }
  const copy = () => setStringAsync(message.body ?? '').catch((error: unknown) => console.warn(error));
  items.push({text: t('copy'), icon: 'content-copy', onPress: () => void copy()});
  return items;
}
