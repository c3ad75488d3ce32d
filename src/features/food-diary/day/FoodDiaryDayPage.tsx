/*
 * Shows one day of the food diary: its progress on top, then a card for each meal. The entries are
 * queried by date, while the profile with the goals is the same query for all days; the progress
 * gets all entries and each meal its own share. If a query fails, one alert takes the place of the
 * progress and repeats what failed, while the meals stay where they are.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {memo, useEffect, useRef} from 'react';
import type {ScrollView as NativeScrollView} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  FoodDiaryScreen_EntriesQueryDocument as EntriesQuery,
  FoodDiaryScreen_DataQueryDocument as FoodDiaryScreenProfileQuery,
} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {hasLoadFailed} from '@/shared/widgets';
import {Alert, ScrollView, YStack} from '@/ui';

import {FoodDiaryScreenMeal} from './FoodDiaryScreenMeal';
import {FoodDiaryScreenProgress} from './FoodDiaryScreenProgress';
import type {DayContentProps} from './useCalendarStripWithSwipeableContent';

const {Breakfast, Lunch, Dinner, Snack} = FoodDiaryMealType;
/**
 * The order of the cards on the screen. A meal type needs a place here to get a card, whereas the
 * day's total counts all entries.
 */
const mealTypes = [Breakfast, Lunch, Dinner, Snack];

interface FoodDiaryDayPageProps extends DayContentProps {
  onFoodLogged?: () => void;
}

/** Renders immediately, dimmed until the entries are loaded. */
export const FoodDiaryDayPage = memo(function FoodDiaryDayPage({
  date,
  shouldFetch,
  isCurrentDate,
  onFoodLogged,
}: FoodDiaryDayPageProps) {
  const {t} = useMobileTranslation();
  const {bottom} = useSafeAreaInsets();
  // The start of the day, not a time within it: the date is part of the key in the cache, so it
  // has to be the same on each render.
  const logDate = getStartOfDateInUTC(date);
  // While skipped, a page is rendered but requests nothing. A day that was loaded before is read
  // from the cache.
  const options = {fetchPolicy: 'cache-first', skip: !shouldFetch} as const;
  const entriesQuery = useQuery(EntriesQuery, {...options, variables: {date: logDate}});
  const profileQuery = useQuery(FoodDiaryScreenProfileQuery, options);
  const diary = entriesQuery.data?.me?.profile?.foodDiary;
  const profile = profileQuery.data?.me?.profile;
  const entries = diary ?? [];
  // The diary is passed beside the query because a response can have null in its place, which
  // `entries` can't tell from an empty day.
  const hasFailed = hasLoadFailed(entriesQuery, diary);
  const haveGoalsFailed = hasLoadFailed(profileQuery, profile?.foodDiaryGoals);
  const failedQueries = [...(hasFailed ? [entriesQuery] : []), ...(haveGoalsFailed ? [profileQuery] : [])];

  const scrollView = useRef<NativeScrollView>(null);
  // A page that is no longer the current one jumps to the top, so that it starts there when the
  // client comes back.
  useEffect(() => {
    if (!isCurrentDate) scrollView.current?.scrollTo({y: 0, animated: false});
  }, [isCurrentDate]);

  // The alert is disabled during a refetch, so that a second tap starts no other. A refetch that
  // fails again rejects its promise, which is ignored here because the state of the query already
  // tells of the failure.
  return (
    <ScrollView
      ref={scrollView}
      f={1}
      showsVerticalScrollIndicator={false}
      // Dimmed while loading, because the values are only placeholders.
      contentContainerStyle={{p: '$16', pb: bottom + 24, gap: '$16', opacity: entriesQuery.data || hasFailed ? 1 : 0.5}}
    >
      {failedQueries.length === 0 ? (
        <FoodDiaryScreenProgress foodDiary={entries} profile={profile} />
      ) : (
        <Alert
          variant="error"
          text={t('error.load')}
          disabled={failedQueries.some(({networkStatus}) => networkStatus === NetworkStatus.refetch)}
          onPress={() => failedQueries.forEach(({refetch}) => void refetch().catch(() => undefined))}
        />
      )}
      <YStack gap="$12">
        {mealTypes.map(mealType => (
          <FoodDiaryScreenMeal
            key={mealType}
            mealType={mealType}
            entries={entries.filter(entry => entry.mealType === mealType)}
            hasFailed={hasFailed}
            logDate={logDate}
            onFoodLogged={onFoodLogged}
          />
        ))}
      </YStack>
    </ScrollView>
  );
});
