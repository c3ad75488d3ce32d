/*
 * Shows the summary of one logged workout and sets up the navigation bar of the screen around it.
 * The workout item supplies the texts, times and scores, while the percentage, the menu entries
 * and the deletion flag come from the parent. Nothing is stored here: a hook passes the title and
 * the menu button to the navigator, and the rest is layout. It has to be rendered inside a
 * navigator, because `useNavigation` needs its context.
 */
import {useNavigation} from '@react-navigation/native';
import {differenceInMilliseconds} from 'date-fns';
import {useLayoutEffect} from 'react';

import type {TrainingWorkoutHistoryItemFragment} from '@/api/operations/training/SessionHistory.generated';
import {formatPercent, useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {useHeaderButton} from '@/shared/navigation';
import {Rating, ScoreType, useDurationText} from '@/shared/workouts/log';
import {ActionSheet, Card, ProgressBar, Text, type TextContent, XStack, YStack} from '@/ui';
import {getScaledFlexWrap} from '@/ui/text/textScale';

interface MenuItem {
  title: string;
  onPress: () => void;
  destructive?: boolean;
  /**
   * Not filtered here. The flag is handed to the action sheet with the rest of the entry.
   */
  hidden?: boolean;
}

interface TrainingSessionHistoryScreenHeaderProps {
  menuItems: MenuItem[];
  isDeleting: boolean;
  completionPercentage: number;
  clientWorkoutHistoryItem: TrainingWorkoutHistoryItemFragment;
}

export function TrainingSessionHistoryScreenHeader({
  menuItems,
  isDeleting,
  completionPercentage,
  clientWorkoutHistoryItem,
}: TrainingSessionHistoryScreenHeaderProps) {
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  const {sessionName, workoutPlanName, startAt, endAt, exhaustionScore, enjoymentScore, comment} =
    clientWorkoutHistoryItem;
  // A workout without an end counts as 0 ms long, because its start is subtracted from itself.
  // From 10:00 to 10:45 it is 2,700,000 ms.
  const duration = useDurationText(differenceInMilliseconds(endAt ?? startAt, startAt));
  useNavigationHeader(sessionName, menuItems, isDeleting);

  return (
    <YStack gap="$16">
      <YStack ai="center" gap="$4">
        {Boolean(workoutPlanName) && (
          <Text variant="headline" textAlign="center">
            {workoutPlanName}
          </Text>
        )}
        <Text variant="subtitle2" color="$textSecondary">
          {formatDate(endAt ?? startAt, {month: 'long', year: 'numeric'})}
        </Text>
      </YStack>
      <Card gap="$16">
        <XStack jc="space-between" gap="$16" flexWrap={getScaledFlexWrap()}>
          <Stat value={formatPercent(completionPercentage)} label={t('workouts.activity.sets_completed')} />
          <Stat value={duration} label={t('workouts.activity.duration')} isRight />
        </XStack>
        <ProgressBar progress={completionPercentage} accessibilityLabel={t('workouts.activity.sets_completed')} />
        <XStack jc="space-between" gap="$16" flexWrap={getScaledFlexWrap()}>
          <Rating score={exhaustionScore} scoreType={ScoreType.Exhaustion} />
          <Rating score={enjoymentScore} scoreType={ScoreType.Enjoyment} iconSide="right" />
        </XStack>
        {Boolean(comment) && (
          <YStack gap="$4">
            <Text variant="subtitle2" color="$textSecondary">
              {t('common.comment')}
            </Text>
            <Text>{comment}</Text>
          </YStack>
        )}
      </Card>
    </YStack>
  );
}

function useNavigationHeader(title: string | null, menuItems: MenuItem[], isDeleting: boolean) {
  const navigation = useNavigation();
  // The action sheet calls the text of an entry `label`, so `title` is renamed and the other
  // fields pass through unchanged. The function is created in each render and uses the entries of
  // that render.
  const openMenu = () => ActionSheet.show({actions: menuItems.map(({title: label, ...item}) => ({label, ...item}))});
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', loading: isDeleting, onPress: openMenu});
  // A layout effect sets the title before the screen is painted. A missing name becomes an empty
  // string, since React Navigation shows the route name if the title is undefined.
  useLayoutEffect(() => navigation.setOptions({title: title ?? ''}), [navigation, title]);
}

interface StatProps {
  value: TextContent;
  label: string;
  isRight?: boolean;
}

/**
 * The automatic margin keeps a right-hand value at the right edge even if large text wraps it onto
 * its own line, where `space-between` would move it to the left.
 */
const Stat = ({value, label, isRight = false}: StatProps) => (
  <YStack ai={isRight ? 'flex-end' : 'flex-start'} ml={isRight ? 'auto' : undefined}>
    <Text variant="title2">{value}</Text>
    <Text variant="subtitle2" color="$textSecondary">
      {label}
    </Text>
  </YStack>
);
