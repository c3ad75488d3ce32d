/*
 * Renders one goal as a list row: its name and the reached value on the first line, the target and
 * a caption on the second, and a progress circle in front. getGoalProgress derives status,
 * percentage and value from the goal and the time range, and the colours, caption and circle
 * follow from them. Value and target both go through TrackingGoalInfoLineUnit with the same
 * display unit, so they can be compared at a glance.
 */
import {addMinutes} from 'date-fns';
import {memo, type ReactNode} from 'react';

import type {TrackingGoalItem_TrackingGoalWithLogsFragment} from '@/api/operations/goals/TrackingGoals.generated';
import {Frequency} from '@/api/schemaTypes.generated';
import {useNow} from '@/core/react/today';
import {useDateLocale, useMobileTranslation} from '@/i18n';
import {getGoalProgress, TrackingGoalProgressStatus} from '@/shared/tracking/goalProgress';
import {Icon, ListItem, ProgressCircle, Stack, Text, XStack} from '@/ui';

import {getGoalIconName} from './goalIcons';
import {TrackingGoalInfoLineUnit} from './TrackingGoalInfoLineUnit';

export type TrackingGoalWithLogs = TrackingGoalItem_TrackingGoalWithLogsFragment;

interface TrackingGoalItemProps {
  goal: TrackingGoalWithLogs;
  /**
   * Gets the row's goal, so one handler can serve a whole list and keep its identity, which the
   * memo below depends on.
   */
  onPress: (goal: TrackingGoalWithLogs) => void;
  isFirstGoal: boolean;
  isLastGoal: boolean;
  /** The displayed day or week, and the time up to which logs count. Default: now. */
  from?: Date;
  to?: Date;
  /** Shows "Today" or "This week" below the value. */
  showFrequency?: boolean;
}

export function TrackingGoalItemNoMemo({
  goal,
  onPress,
  isFirstGoal,
  isLastGoal,
  from,
  to,
  showFrequency = true,
}: TrackingGoalItemProps) {
  const {type, frequency, target, displayUnit} = goal;
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const {dateLocale} = useDateLocale();
  const now = useNow();
  // Without `to`, the range ends a minute after `now`: at 12:00 it ends at 12:01, so a log stamped
  // at this very moment still lies before the end.
  const {status, completePercentage, value} = getGoalProgress(goal, from ?? now, to ?? addMinutes(now, 1), dateLocale);
  const isCompleted = status === TrackingGoalProgressStatus.Completed;
  const isDaily = frequency === Frequency.Daily;

  // 0 counts as known. If the value is undefined, the first line shows no value, and the period is
  // left out too, since it would describe nothing.
  const isKnown = value !== undefined;
  // Anything but daily, even a missing frequency, reads as weekly here. The prefix of the target
  // has its own check and is left out if the frequency is missing.
  const period = t(`activity_frequency_progress_${isDaily ? 'daily' : 'weekly'}`);
  // Completion wins over the period, and is shown even if showFrequency is false. If neither
  // applies, the result is falsy and no caption is rendered.
  const caption = isCompleted ? t('completed') : showFrequency && isKnown && period;
  return (
    <ListItem
      // Two lines instead of two columns, because long words need the space on small phones.
      title={
        <Line>
          <ListItem.Title variant="subtitle1Bold" numberOfLines={2} fs={1}>
            {type ? t(type) : ''}
          </ListItem.Title>
          <TrackingGoalInfoLineUnit
            value={value}
            displayUnit={displayUnit}
            variant="subtitle1Bold"
            color={isCompleted ? '$textSuccess' : '$textPrimary'}
          />
        </Line>
      }
      subtitle={
        <Line>
          <ListItem.Subtitle numberOfLines={3} fs={1}>
            {frequency && displayUnit && `${t(isDaily ? 'daily_goal' : 'weekly_goal').trim()} `}
            <TrackingGoalInfoLineUnit
              value={target}
              displayUnit={displayUnit}
              variant="caption1"
              color="$textSecondary"
            />
          </ListItem.Subtitle>
          {caption && (
            <Text variant="caption1" color="$textSecondary" ta="right">
              {caption}
            </Text>
          )}
        </Line>
      }
      startComponent={
        // The texts contain the same information.
        <Stack aria-hidden importantForAccessibility="no-hide-descendants">
          <ProgressCircle progress={completePercentage} size={48} width={4}>
            <Icon name={getGoalIconName(type)} />
          </ProgressCircle>
        </Stack>
      }
      bg={isCompleted ? '$alertBackgroundSuccess' : undefined}
      isFirstItem={isFirstGoal}
      isLastItem={isLastGoal}
      onPress={() => onPress(goal)}
    />
  );
}

/**
 * Both lines share this layout, which pushes the texts to opposite ends. The labels passed in have
 * fs={1}, so they shrink and wrap to make room for the value.
 */
const Line = ({children}: {children: ReactNode}) => (
  <XStack jc="space-between" ai="center" gap="$8">
    {children}
  </XStack>
);

/**
 * memo compares props by identity, so goal, onPress, from and to need stable references. A date or
 * handler created inline by the parent would render the row each time.
 */
export const TrackingGoalItem = memo(TrackingGoalItemNoMemo);
