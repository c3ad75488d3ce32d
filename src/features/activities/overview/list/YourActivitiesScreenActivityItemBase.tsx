import type {ReactNode} from 'react';

import type {YourActivitiesScreen_ActivityHistoryFragment as ActivityHistory} from '@/api/operations/activities/ActivityHistory.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {formatWithUnit, useFormatDuration} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import {Card, Text, XStack, YStack} from '@/ui';

import {AppleHealthLogo, GoogleFitLogo} from '../../health/logos';
import {ActivityIcon} from './ActivityIcon';
import {GPSMark} from './GPSMark';

const LOGO_SIZE = 20;
const pressed = {opacity: 0.5, backgroundColor: '$surfaceSecondary'} as const;

interface ItemBaseProps extends Pick<ActivityHistory, 'distanceInMeters' | 'type' | 'source' | 'comment'> {
  onPress?: () => void;
  children: ReactNode;
}

/** The frame of a log: its icon, its lines, where it came from and how far it went, and a comment below. */
function ItemBase({distanceInMeters, type, source, comment, onPress, children}: ItemBaseProps) {
  const mark = getSourceMark(source);
  return (
    <Card f={1} p="$12" onPress={onPress} pressStyle={onPress && pressed}>
      <XStack gap="$12">
        <ActivityIcon activityType={type} />
        <YStack f={1} gap="$8">
          <XStack gap="$8">
            <YStack f={1}>{children}</YStack>
            {Boolean(mark || distanceInMeters) && (
              <YStack ai="flex-end" gap="$4">
                {mark}
                {Boolean(distanceInMeters) && <Distance meters={distanceInMeters ?? 0} />}
              </YStack>
            )}
          </XStack>
          {Boolean(comment) && (
            <Text variant="caption1" color="$textSecondary" numberOfLines={5}>
              {comment}
            </Text>
          )}
        </YStack>
      </XStack>
    </Card>
  );
}

function getSourceMark(source: ActivityHistory['source']) {
  switch (source) {
    case TrackingActivitySource.Gps:
      return <GPSMark size={LOGO_SIZE} />;
    case TrackingActivitySource.AppleHealth:
      return <AppleHealthLogo size={LOGO_SIZE} />;
    case TrackingActivitySource.GoogleFit:
      return <GoogleFitLogo size={LOGO_SIZE} />;
    default:
      return null;
  }
}

function Distance({meters}: {meters: number}) {
  const {convertToKmOrMi, getLengthLocalized} = useLengthConverter({maximumFractionDigits: 1});
  const {value, unit} = convertToKmOrMi('m', meters);
  return <Text variant="subtitle2Bold">{`${getLengthLocalized(value)} ${unit}`}</Text>;
}

function Duration({durationInSeconds}: Pick<ActivityHistory, 'durationInSeconds'>) {
  const {formatDuration} = useFormatDuration();
  const parts = formatDuration({durationInSeconds}).map(part => formatWithUnit(part, false));
  return (
    <Text variant="subtitle2" color="$textSecondary">
      {parts.join(' ')}
    </Text>
  );
}

export const YourActivitiesScreenActivityItemBase = Object.assign(ItemBase, {Duration});
