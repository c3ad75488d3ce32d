/*
 * Renders just the message body as plain text, without a title or icon.
 */
import {memo} from 'react';

import {Text} from '@/ui';

import type {MessageItemProps} from '../conversation/chatItem.types';

export const ChatListItemTinyHabit = memo(function ChatListItemTinyHabit({message}: MessageItemProps) {
  return <Text variant="body1">{message.body}</Text>;
});
