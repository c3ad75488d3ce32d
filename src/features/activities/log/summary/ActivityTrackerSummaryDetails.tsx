/*
 * Shows the activity's name above its date, with a menu button beside them unless showMenu is
 * false.
 */
import {useState} from 'react';

import {useFormatDate} from '@/shared/formatting';
import {IconButton, Text, XStack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

const withYear = {format: 'date', year: 'numeric'} as const;

interface ActivityTrackerSummaryDetailsProps {
  activityName: string;
  /** Undefined if the activity has just ended. */
  trackedAt?: Date | string | null;
  durationInSeconds?: number | null;
  showMenu?: boolean;
  /**
   * Called as soon as the menu button is pressed. The summary screen passes a function that opens
   * a menu with edit and delete, so the press itself deletes nothing.
   */
  onDelete?: () => void;
}

export function ActivityTrackerSummaryDetails({
  activityName,
  trackedAt,
  durationInSeconds,
  showMenu = true,
  onDelete,
}: ActivityTrackerSummaryDetailsProps) {
  const {formatDate} = useFormatDate(withYear);
  // Date.now is passed as an initialiser, so the time is read on the first render and stays the
  // same afterwards. Without trackedAt, the start is counted back from it: 1800 seconds give the
  // date of half an hour earlier, which can be the previous day.
  const [openedAt] = useState(Date.now);
  return (
    <XStack ai="flex-start" jc="space-between" gap="$8">
      <YStack fs={1} gap="$4">
        <Text variant="title1" accessibilityRole="header">
          {activityName}
        </Text>
        <Text variant="body2" color="$textSecondary">
          {formatDate(trackedAt ?? openedAt - (durationInSeconds ?? 0) * 1000)}
        </Text>
      </YStack>
      {showMenu && (
        <IconButton
          icon="MoreIcon"
          mt={-8}
          mr={-12}
          onPress={() => onDelete?.()}
          {...getAccessibilityProps('button', 'more menu')}
        />
      )}
    </XStack>
  );
}
