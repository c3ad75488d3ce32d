/*
 * Shows one meal of a day as a card: its name and total, a button to log food and a row for each
 * entry. The entries arrive already filtered, and the total is computed from them on each render,
 * so it follows any change to them. Updates and deletions go through useChangeEntries, while
 * logging navigates away with the meal and the day as parameters.
 */
import {useNavigation} from '@react-navigation/native';

import type {FoodDiaryScreenMeal_FoodDiaryEntryFragment as DiaryEntry} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {Button, Card, Text, XStack, YStack} from '@/ui';
import {useFittedText} from '@/ui/text/useFittedText';

import {type DiarySlot, sumEntries} from '../foods/addedFoods';
import {FoodDiaryEntryRow} from './FoodDiaryEntryRow';
import {useChangeEntries} from './useChangeEntries';

interface FoodDiaryScreenMealProps extends DiarySlot {
  /** The entries of this meal. */
  entries: readonly DiaryEntry[];
  /** The entries failed to load, so the total is unknown. */
  hasFailed: boolean;
  /**
   * Only handed on to the screen for logging.
   */
  onFoodLogged?: () => void;
}

export function FoodDiaryScreenMeal({mealType, entries, hasFailed, logDate, onFoodLogged}: FoodDiaryScreenMealProps) {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const {updateEntry, deleteEntry} = useChangeEntries(logDate);

  const log = () => {
    // Ignore the second tap of a double tap.
    if (!navigation.isFocused()) return;
    // Tracked after the check of the focus, so that a double tap counts as one start.
    trackEvent({feature: 'FoodDiary', action: 'LoggingStarted', pageOrScreen: 'FoodDiaryScreen', mealType});
    navigation.navigate('LogFoodScreen', {showToastAfterLogging: false, mealType, logDate, onFoodLogged});
  };

  // The sum is rounded, not its parts: 120.4 and 80.4 give 201, although their rows show 120 and
  // 80. After a failure the total is left out, as a 0 would look like an empty meal, but food can
  // still be logged.
  return (
    <Card p={0}>
      <XStack ai="center" jc="space-between" gap="$12" px="$16" pt="$16" pb={entries.length > 0 ? '$4' : '$16'}>
        <YStack f={1}>
          <Text {...useFittedText()} variant="title2" accessibilityRole="header">
            {t(`meal_type.${mealType}`)}
          </Text>
          {!hasFailed && (
            <Text variant="subtitle1" color="$textSecondary">
              {t('food_diary.kcal', {count: Math.round(sumEntries(entries).kcal)})}
            </Text>
          )}
        </YStack>
        <Button
          size="md"
          colorVariant="secondary"
          text={t('food_diary.log')}
          aria-label={`${t('food_diary.log')}, ${t(`meal_type.${mealType}`)}`}
          onPress={log}
        />
      </XStack>
      {entries.map((entry, index) => (
        <FoodDiaryEntryRow
          key={entry.id}
          entry={entry}
          isLast={index === entries.length - 1}
          onUpdate={updateEntry}
          onDelete={() => deleteEntry(entry)}
        />
      ))}
    </Card>
  );
}
