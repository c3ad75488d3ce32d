/*
 * Shows one activity in the picker with its icon, name and an optional calorie hint, or a
 * placeholder until the data has loaded. Pressing it reports the choice to the screen.
 */
import {memo} from 'react';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Text, XStack, YStack} from '@/ui';
import {Skeleton} from '@/ui/rows/Skeleton';

import {ActivityIcon} from '../../overview/list/ActivityIcon';
import {CALORIES_HINT_MINUTES} from './activityChoices';

interface ActivityItemProps {
  type: TrackingActivityType;
  name: string;
  /**
   * Undefined, 0 and an empty string all hide the line with the duration and calories.
   */
  calories?: number | string;
  isLoaded: boolean;
  /** The name is only passed for custom activities. */
  onChoose: (type: TrackingActivityType, customActivityName?: string) => void;
}

/**
 * With memo, typing in the search redraws only rows whose props change. This needs a stable
 * onChoose, which the screen gets from useLatestCallback.
 */
export const AddActivityScreenActivityItem = memo(function ActivityItem({
  type,
  name,
  calories,
  isLoaded,
  onChoose,
}: ActivityItemProps) {
  const {t} = useMobileTranslation({keyPrefix: 'activities'});
  // Has to stay below the hook, because hooks must run in the same order before and after loading.
  if (!isLoaded) return <AddActivityScreenActivityItemSkeleton />;
  return (
    <XStack
      accessibilityRole="button"
      ai="center"
      gap="$12"
      py="$8"
      pressStyle={{opacity: 0.5}}
      onPress={() => onChoose(type, type === TrackingActivityType.Custom ? name : undefined)}
    >
      <ActivityIcon activityType={type} />
      <YStack f={1}>
        <Text variant="headline" numberOfLines={2}>
          {name}
        </Text>
        {Boolean(calories) && (
          <Text variant="body2" color="$textSecondary">
            {`${t('activity_duration', {duration: CALORIES_HINT_MINUTES})} · ${t('activity_kcal', {calories})}`}
          </Text>
        )}
      </YStack>
    </XStack>
  );
});

/**
 * Uses the same gaps and padding as the real row, so that little moves when the content appears.
 */
const AddActivityScreenActivityItemSkeleton = () => (
  <XStack ai="center" gap="$12" py="$8">
    <Skeleton circular size={40} />
    <YStack f={1} gap="$8">
      <Skeleton width="35%" height={12} br="$8" />
      <Skeleton width="40%" height={12} br="$8" />
    </YStack>
  </XStack>
);
