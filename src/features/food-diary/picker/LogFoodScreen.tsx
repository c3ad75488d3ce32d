import {isEqual} from 'date-fns';
import {useMemo, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useToday} from '@/core/react/today';
import {getStartOfDateFromUTC, getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {showLoggedToast} from '@/shared/food-diary';
import {useClosing} from '@/shared/form';
import {useFormatDate} from '@/shared/formatting';
import {useParams} from '@/shared/navigation';
import {Toast} from '@/ui';

import type {DiarySlot} from '../foods/addedFoods';
import {entriesBefore, pickedFoods} from '../foods/unsavedFoods';
import {useCreateFoodDiaryEntries} from '../saving/useCreateFoodDiaryEntries';
import {FoodSelector} from './FoodSelector';

/** Logs foods to one meal of one day. */
export function LogFoodScreen() {
  const {mealType, logDate, showToastAfterLogging, onFoodLogged} = useParams('LogFoodScreen');
  const {t} = useMobileTranslation();
  const {formatDate} = useFormatDate({format: 'date'});
  const {trackEvent} = useAnalyticsTracker();
  const {day, slot, hasGoneBy} = useDayToLog({mealType, logDate});
  const {createEntries} = useCreateFoodDiaryEntries();
  const memory = useMemo(() => openMemory(slot), [slot]);
  const [isLogged, setIsLogged] = useState(false);
  useClosing(isLogged, onFoodLogged);

  const finish = () => {
    const title = t('food_diary.foods_logged');
    // The diary behind has gone on to today, and shows nothing of them.
    if (hasGoneBy) Toast.show({status: 'success', title: `${title}: ${formatDate(getStartOfDateFromUTC(day))}`});
    else if (showToastAfterLogging ?? true) showLoggedToast(title, t('food_diary.open_food_diary'));
    setIsLogged(true);
  };

  return (
    <FoodSelector
      title={t(`meal_type.${mealType}`)}
      bottomSheetTitle={t(`meal_type.${mealType}`)}
      bottomSheetButtonLabel={t('food_diary.log')}
      keptAs={slot}
      onSubmit={foods => createEntries({foods, mealType, logDate: day, onFoodLogged: finish, memory})}
      onDiscard={memory.remove}
      onSearchQueryChange={() => trackEvent({feature: 'FoodDiary', action: 'SearchStarted'})}
      onFoodAdded={(source, foodSource) => trackEvent({feature: 'FoodDiary', action: 'FoodAdded', source, foodSource})}
      onQuickAddOpened={source => trackEvent({feature: 'FoodDiary', action: 'QuickAddOpened', source})}
    />
  );
}

function openMemory(slot: string) {
  const before = entriesBefore(slot);
  // What was sent has been taken out again: whatever is picked from now on is another food.
  if (pickedFoods(slot).read().length === 0) before.remove();
  return before;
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
