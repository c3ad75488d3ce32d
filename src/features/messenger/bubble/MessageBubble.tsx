/*
 * Renders the body of a message as text, again only when its props change.
 */
import {memo} from 'react';

import {Text} from '@/ui';

import type {MessageBubbleProps} from '../conversation/chatItem.types';

export const ChatListItemMessage = memo(function ChatListItemMessage({message}: MessageBubbleProps) {
  return <Text variant="body1">{message.body}</Text>;
});
