/*
 * Shows several logged activities as a single LoggedRow, whose press hands the bundle back to the
 * parent.
 */
import {memo} from 'react';

import {useMessengerTranslation} from '@/i18n';

import type {ActivityBundleItemProps} from '../model/chatItem.types';
import {LoggedRow} from './LoggedRow';

export const ChatListItemActivityBundle = memo(function ChatListItemActivityBundle({
  bundle,
  onPress,
}: ActivityBundleItemProps) {
  const {t} = useMessengerTranslation();
  // The server may fail to resolve `count`.
  const {count} = bundle;
  // A count of 0 is falsy, so it gets the plain title just like a missing count.
  return (
    <LoggedRow
      activityType="bundle"
      title={count ? t('conversation.chat.x_activities_logged', {count}) : t('activities')}
      onPress={() => onPress(bundle)}
    />
  );
});
