import {useApolloClient} from '@apollo/client/react';
import {isEqual} from 'date-fns';
import {useState} from 'react';

import {UseCreateLogFoodDiary_CreateEntriesDocument as CreateEntriesDocument} from '@/api/operations/food-diary/LogFood.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useToday} from '@/core/react/today';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {logEntries, useLoggedToast} from '@/shared/food-diary';
import {useParams} from '@/shared/navigation';

import {createEntryInput} from '../foods/addedFoods';
import {FoodSelector} from './FoodSelector';

export function LogFoodScreen() {
  const {mealType, logDate, showToastAfterLogging, onFoodLogged} = useParams('LogFoodScreen');
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const showLoggedToast = useLoggedToast();
  const {trackEvent} = useAnalyticsTracker();
  const {day, isNoLongerToday, setHasFoods} = useDayToLog(logDate);
  const slot = `${mealType} ${day.toISOString()}`;

  const handleLogged = () => {
    trackEvent({feature: 'FoodDiary', action: 'EntrySaved', mealType});
    // The diary below has moved on to today and doesn't show these foods.
    if (isNoLongerToday || (showToastAfterLogging ?? true)) showLoggedToast(t('food_diary.foods_logged'), day);
  };

  return (
    <FoodSelector
      key={slot}
      title={t(`meal_type.${mealType}`)}
      bottomSheetTitle={t(`meal_type.${mealType}`)}
      bottomSheetButtonLabel={t('food_diary.log')}
      draftId={slot}
      onHasFoodsChange={setHasFoods}
      onSubmit={(foods, pendingCreate) => {
        const input = foods.map(food => createEntryInput(food, {mealType, logDate: day}));
        return logEntries(client, {mutation: CreateEntriesDocument, input, date: day, pendingCreate});
      }}
      onSubmitted={handleLogged}
      close={onFoodLogged}
      onSearchQueryChange={() => trackEvent({feature: 'FoodDiary', action: 'SearchStarted'})}
      onFoodAdded={(source, foodSource) => trackEvent({feature: 'FoodDiary', action: 'FoodAdded', source, foodSource})}
      onQuickAddOpened={source => trackEvent({feature: 'FoodDiary', action: 'QuickAddOpened', source})}
    />
  );
}

/**
 * The day to log to. If the picker was opened for today, it follows the calendar while it is empty, like the diary behind it.
 * Picked foods stay on the day on which they were picked.
 */
function useDayToLog(logDate: Date) {
  const today = getStartOfDateInUTC(useToday());
  const [wasToday] = useState(() => isEqual(logDate, today));
  const [day, setDay] = useState(logDate);
  const [hasFoods, setHasFoods] = useState(false);
  const isNoLongerToday = wasToday && !isEqual(day, today);
  if (isNoLongerToday && !hasFoods) setDay(today);
  return {day, isNoLongerToday, setHasFoods};
}
