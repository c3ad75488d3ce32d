import {memo} from 'react';

import {useMessengerTranslation} from '@/i18n';

import type {ActivityBundleItemProps} from '../model/chatItem.types';
import {LoggedRow} from './LoggedRow';

/** Several activities of one day. */
export const ChatListItemActivityBundle = memo(function ChatListItemActivityBundle({
  bundle,
  onPress,
}: ActivityBundleItemProps) {
  const {t} = useMessengerTranslation();
  // How many they are may have failed alone. None would be no entry.
  const {count} = bundle;
  return (
    <LoggedRow
      activityType="bundle"
      title={count ? t('conversation.chat.x_activities_logged', {count}) : t('activities')}
      onPress={() => onPress(bundle)}
    />
  );
});
