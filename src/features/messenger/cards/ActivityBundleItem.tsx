/*
 * Renders a bundle's count as plain text, memoized so that unchanged props skip rendering.
 */
import {memo} from 'react';

import {Text} from '@/ui';

import type {ActivityBundleItemProps} from '../conversation/chatItem.types';

export const ChatListItemActivityBundle = memo(function ChatListItemActivityBundle({bundle}: ActivityBundleItemProps) {
  return <Text variant="body1">{String(bundle.count)}</Text>;
});
