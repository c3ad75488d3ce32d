/*
 * Renders an activity log's raw type as plain text, without translating it or handling presses.
 */
import {memo} from 'react';

import {Text} from '@/ui';

import type {ActivityItemProps} from '../conversation/chatItem.types';

export const ChatListItemActivity = memo(function ChatListItemActivity({activityLog}: ActivityItemProps) {
  return <Text variant="body1">{activityLog.trackingActivityType}</Text>;
});
