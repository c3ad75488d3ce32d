/*
 * Lays out the card that plain activities and workouts share: type icon on the left, the caller's
 * children in the middle, source logo and distance on the right, comment below. Callers supply the
 * name and ratings as children and place the attached Duration among them where they like. Values
 * that are missing or zero take up no space, except for the duration, which is always written out.
 */
import type {ReactNode} from 'react';
import {Circle, Path, Svg} from 'react-native-svg';

import type {YourActivitiesScreen_ActivityHistoryFragment as ActivityHistory} from '@/api/operations/activities/ActivityHistory.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {formatWithUnit, useFormatDuration} from '@/shared/formatting';
import {useLengthConverter} from '@/shared/measurement';
import {Card, Text, XStack, YStack} from '@/ui';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {AppleHealthLogo, GoogleFitLogo} from '../../health/logos';
import {ActivityIcon} from './ActivityIcon';

const LOGO_SIZE = 20;
/**
 * Kept as literal types, so that the colour is accepted as a theme token rather than a plain
 * string.
 */
const pressed = {opacity: 0.5, backgroundColor: '$surfaceSecondary'} as const;

interface ItemBaseProps extends Pick<ActivityHistory, 'distanceInMeters' | 'type' | 'source' | 'comment'> {
  onPress?: () => void;
  children: ReactNode;
}

/**
 * Without onPress the card gets no pressed style either, so it doesn't react to touch.
 */
function ItemBase({distanceInMeters, type, source, comment, onPress, children}: ItemBaseProps) {
  // Null for sources without a logo. The right column is left out if there is no distance either,
  // which gives the children the full width. The checks below are wrapped in Boolean because a
  // distance of 0 would otherwise be rendered as a bare 0, which React Native doesn't allow
  // outside a Text.
  const sourceIcon = getSourceIcon(source);
  return (
    <Card f={1} p="$12" onPress={onPress} pressStyle={onPress && pressed}>
      <XStack gap="$12">
        <ActivityIcon activityType={type} />
        <YStack f={1} gap="$8">
          <XStack gap="$8">
            <YStack f={1}>{children}</YStack>
            {Boolean(sourceIcon || distanceInMeters) && (
              <YStack ai="flex-end" gap="$4">
                {sourceIcon}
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

/**
 * Manual logs, the app's own workouts and other services fall through to null, as does a missing
 * source.
 */
function getSourceIcon(source: ActivityHistory['source']) {
  switch (source) {
    case TrackingActivitySource.Gps:
      return <GPSIcon size={LOGO_SIZE} />;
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
  // The unit has to come from the same conversion as the value, since it may be km or mi. For
  // metric users, 10,000 m reads "10 km".
  const {value, unit} = convertToKmOrMi('m', meters);
  return <Text variant="subtitle2Bold">{`${getLengthLocalized(value)} ${unit}`}</Text>;
}

function Duration({durationInSeconds}: Pick<ActivityHistory, 'durationInSeconds'>) {
  const {formatDuration} = useFormatDuration();
  // Each part is formatted with its unit before they are joined by spaces. 3300 seconds read
  // "55min", and a null duration reads "0sec".
  const parts = formatDuration({durationInSeconds}).map(part => formatWithUnit(part, false));
  return (
    <Text variant="subtitle2" color="$textSecondary">
      {parts.join(' ')}
    </Text>
  );
}

/**
 * Adds Duration to ItemBase itself and returns it, so that items get both from a single import.
 */
export const YourActivitiesScreenActivityItemBase = Object.assign(ItemBase, {Duration});

function GPSIcon({size}: {size: number}) {
  const {textSecondary} = useColors();
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" stroke={textSecondary} strokeWidth={1.75}>
      <Path d="M12 21.5c4.6-4.3 7-8 7-11.5a7 7 0 0 0-14 0c0 3.5 2.4 7.2 7 11.5Z" strokeLinejoin="round" />
      <Circle cx={12} cy={10} r={2.5} />
    </Svg>
  );
}
