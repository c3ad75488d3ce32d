import {isEqual} from 'date-fns';
import {useRef, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useConst} from '@/core/react/useConst';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {showLoggedToast} from '@/shared/food-diary';
import {useClosing} from '@/shared/form';
import {useParams} from '@/shared/navigation';

import {entriesBefore, pickedFoods} from '../foods/unsavedFoods';
import {useCreateFoodDiaryEntries} from '../saving/useCreateFoodDiaryEntries';
import {FoodSelector} from './FoodSelector';

/** Logs foods to one meal of one day. */
export function LogFoodScreen() {
  const {mealType, logDate, showToastAfterLogging, onFoodLogged} = useParams('LogFoodScreen');
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const getDay = useDayToLog(logDate);
  const {createEntries} = useCreateFoodDiaryEntries();
  const slot = `${mealType} ${logDate.toISOString()}`;
  const memory = useConst(() => openMemory(slot));
  const [isLogged, setIsLogged] = useState(false);
  useClosing(isLogged, onFoodLogged);

  const finish = () => {
    if (showToastAfterLogging ?? true) showLoggedToast(t('food_diary.foods_logged'), t('food_diary.open_food_diary'));
    setIsLogged(true);
  };

  return (
    <FoodSelector
      title={t(`meal_type.${mealType}`)}
      bottomSheetTitle={t(`meal_type.${mealType}`)}
      bottomSheetButtonLabel={t('food_diary.log')}
      keptAs={slot}
      onSubmit={foods => createEntries({foods, mealType, logDate: getDay(), onFoodLogged: finish, memory})}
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

const getToday = () => getStartOfDateInUTC(new Date());

/**
 * The day to log to when the user presses. Opened for today, the picker goes on with the calendar, as the diary behind it does.
 * What was sent once keeps its day: a second try looks there whether the first has arrived.
 */
function useDayToLog(logDate: Date) {
  const [isForToday] = useState(() => isEqual(logDate, getToday()));
  const firstSent = useRef<Date>(null);
  return () => (firstSent.current ??= isForToday ? getToday() : logDate);
}
