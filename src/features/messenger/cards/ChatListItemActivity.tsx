/*
 * Turns an activity log into a pressable row with a translated title and its duration. LoggedRow
 * supplies the layout, and a press hands the whole log back to the parent.
 */
import {memo} from 'react';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useFormatDuration} from '@/shared/formatting';
import {Unit} from '@/shared/measurement';

import type {ActivityItemProps} from '../model/chatItem.types';
import {LoggedRow} from './LoggedRow';

export const ChatListItemActivity = memo(function ChatListItemActivity({activityLog, onPress}: ActivityItemProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activities'});
  const {formatDuration} = useFormatDuration();
  const {trackingActivityType: type, customActivityName, durationInSeconds} = activityLog;
  // A custom activity without a name falls back to its translated type. A null type makes the
  // whole expression null, which becomes an empty title below.
  const title = (type === TrackingActivityType.Custom && customActivityName) || (type && t(type));
  return (
    <LoggedRow
      activityType={type}
      title={title ?? ''}
      subtitle={
        <Unit variant="subtitle2" content={formatDuration({durationInSeconds})} addSpaceBetweenValueAndUnit={false} />
      }
      onPress={() => onPress(activityLog)}
    />
  );
});
