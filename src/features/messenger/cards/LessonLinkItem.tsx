/*
 * Renders just the lesson's name as plain text, without a link to the lesson.
 */
import {memo} from 'react';

import {Text} from '@/ui';

import type {LessonLinkItemProps} from '../conversation/chatItem.types';

export const ChatListItemLessonLink = memo(function ChatListItemLessonLink({lesson}: LessonLinkItemProps) {
  return <Text variant="body1">{lesson.name}</Text>;
});
