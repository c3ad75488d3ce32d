/*
 * Draws the top of the session's list view: the name, the menu button and the progress over all
 * sets. The planned sets give the total and the performance items give the completed count, which
 * together make one percentage for both the text and the bar.
 */
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {formatPercent, useMobileTranslation} from '@/i18n';
import {ProgressBar, Separator, Text, XStack, YStack} from '@/ui';

import {useCalculateTotalSets, useTotalCompletedSets} from '../model/counters';
import type {PerformanceItem} from '../model/performanceItems';
import type {TrainingSet} from '../model/slides';
import {SessionMenuButton} from '../slides/SessionMenuButton';

interface SessionListViewHeaderProps {
  sessionName: string;
  sets: readonly TrainingSet[];
  performanceItemsMap: ReadonlyMap<string, PerformanceItem>;
}

export function SessionListViewHeader({sessionName, sets, performanceItemsMap}: SessionListViewHeaderProps) {
  // Applied as padding instead of a margin, so that the header's background also fills the area
  // under the status bar.
  const {top} = useSafeAreaInsets();
  return (
    <YStack bg="$surfacePrimary" pt={top}>
      <XStack ai="center" jc="space-between" gap="$8" pl="$16" pr="$4" pt="$4">
        <Text variant="headline" flexShrink={1} numberOfLines={1} accessibilityRole="header">
          {sessionName}
        </Text>
        <SessionMenuButton source="ExerciseActionSheet" />
      </XStack>
      <Progress sets={sets} performanceItemsMap={performanceItemsMap} />
      <Separator />
    </YStack>
  );
}

/**
 * Calls the counting hooks itself, so a change they report re-renders the progress and not the
 * title row with its menu.
 */
function Progress({sets, performanceItemsMap}: Omit<SessionListViewHeaderProps, 'sessionName'>) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const {getCompletionPercentage} = useCalculateTotalSets(sets);
  // The text and the bar get this same value, so formatPercent and ProgressBar have to agree on
  // its scale.
  const percentage = getCompletionPercentage(useTotalCompletedSets(performanceItemsMap));
  return (
    <YStack gap="$8" px="$16" pb="$16">
      <Text variant="subtitle2" color="$textSecondary">
        <Text variant="subtitle2Bold">{formatPercent(percentage)}</Text> {t('sets_completed')}
      </Text>
      <ProgressBar progress={percentage} accessibilityLabel={t('sets_completed')} />
    </YStack>
  );
}
