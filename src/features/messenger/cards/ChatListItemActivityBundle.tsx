import {memo} from 'react';

import {useMessengerTranslation} from '@/i18n';

import type {ActivityBundleItemProps} from '../model/chatItem.types';
import {LoggedRow} from './LoggedRow';

/** Several activities of one day. */
export const ChatListItemActivityBundle = memo(function ChatListItemActivityBundle({
  bundle,
  onPress,
}: ActivityBundleItemProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.chat'});
  return (
    <LoggedRow
      activityType="bundle"
      title={t('x_activities_logged', {count: bundle.count ?? 0})}
      onPress={() => onPress(bundle)}
    />
  );
});
