import {useApolloClient} from '@apollo/client/react';
import {isEqual} from 'date-fns';
import {useState} from 'react';

import {UseCreateLogFoodDiary_CreateEntriesDocument as CreateEntriesDocument} from '@/api/operations/food-diary/LogFood.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useToday} from '@/core/react/today';
import {getStartOfDateFromUTC, getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {logEntries, showLoggedToast} from '@/shared/food-diary';
import {useFormatDate} from '@/shared/formatting';
import {useParams} from '@/shared/navigation';
import {Toast} from '@/ui';

import {createEntryInput, type DiarySlot} from '../foods/addedFoods';
import {pickedFoods} from '../foods/unsavedFoods';
import {FoodSelector} from './FoodSelector';

/** Logs foods to one meal of one day. */
export function LogFoodScreen() {
  const {mealType, logDate, showToastAfterLogging, onFoodLogged} = useParams('LogFoodScreen');
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate({format: 'date'});
  const {trackEvent} = useAnalyticsTracker();
  const {day, slot, hasGoneBy} = useDayToLog({mealType, logDate});

  const handleLogged = () => {
    trackEvent({feature: 'FoodDiary', action: 'EntrySaved', mealType});
    const title = t('food_diary.foods_logged');
    // The diary below shows today, so name the day.
    if (hasGoneBy) Toast.show({status: 'success', title: `${title}: ${formatDate(getStartOfDateFromUTC(day))}`});
    else if (showToastAfterLogging ?? true) showLoggedToast(title, t('food_diary.open_food_diary'));
  };

  return (
    <FoodSelector
      key={slot}
      title={t(`meal_type.${mealType}`)}
      bottomSheetTitle={t(`meal_type.${mealType}`)}
      bottomSheetButtonLabel={t('food_diary.log')}
      keptAs={slot}
      onSubmit={(foods, memory) => {
        const input = foods.map(food => createEntryInput(food, {mealType, logDate: day}));
        return logEntries(client, {mutation: CreateEntriesDocument, input, date: day, memory});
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
 * The day to log to. Opened for today, an empty picker goes on with the calendar, as the diary behind it does. What was picked in
 * the evening isn't tomorrow's dinner.
 */
function useDayToLog({mealType, logDate}: DiarySlot) {
  const today = getStartOfDateInUTC(useToday());
  const [wasToday] = useState(() => isEqual(logDate, today));
  const [day, setDay] = useState(logDate);
  const slot = `${mealType} ${day.toISOString()}`;
  const hasGoneBy = wasToday && !isEqual(day, today);
  if (hasGoneBy && pickedFoods(slot).read().length === 0) setDay(today);
  return {day, slot, hasGoneBy};
}
