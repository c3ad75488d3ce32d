/*
 * Logs picked foods to one meal of one day. The meal type and date of the route go to
 * FoodSelector, and the foods it submits become entry inputs that are handed to logEntries
 * together. The selector also reports whether it holds foods, which decides whether the target day
 * may still move on with the calendar. After logging, the screen tracks the event and may show a
 * toast.
 */
import {useApolloClient} from '@apollo/client/react';
import {isEqual} from 'date-fns';
import {useState} from 'react';

import {UseCreateLogFoodDiary_CreateEntriesDocument as CreateEntriesDocument} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useToday} from '@/core/react/today';
import {getStartOfDateInUTC, useMobileTranslation} from '@/i18n';
import {logEntries, useLoggedToast} from '@/shared/food-diary';
import type {PersistedDraft} from '@/shared/form';
import {useParams} from '@/shared/navigation';

import {type AddedFood, createEntryInput} from '../foods/addedFoods';
import {FoodSelector} from './FoodSelector';

export function LogFoodScreen() {
  const {mealType, logDate, showToastAfterLogging, onFoodLogged} = useParams('LogFoodScreen');
  const {t} = useMobileTranslation();
  const showLoggedToast = useLoggedToast();
  const {trackEvent} = useAnalyticsTracker();
  const {createEntries} = useCreateFoodDiaryEntries();
  const {day, isNoLongerToday, setHasFoods} = useDayToLog(logDate);
  // React key and draft id in one. When the day moves on, the selector is mounted anew with
  // another draft; no picked food is lost by that, because the day changes only while there are
  // none.
  const slot = `${mealType} ${day.toISOString()}`;

  // An unset or null showToastAfterLogging counts as true.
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
      onSubmit={(foods, pendingCreate) => createEntries({foods, mealType, logDate: day, pendingCreate})}
      onSubmitted={handleLogged}
      close={onFoodLogged}
      onSearchQueryChange={() => trackEvent({feature: 'FoodDiary', action: 'SearchStarted'})}
      onFoodAdded={(source, foodSource) => trackEvent({feature: 'FoodDiary', action: 'FoodAdded', source, foodSource})}
      onQuickAddOpened={source => trackEvent({feature: 'FoodDiary', action: 'QuickAddOpened', source})}
    />
  );
}

interface CreateEntriesOptions {
  foods: AddedFood[];
  mealType: FoodDiaryMealType;
  logDate: Date;
  pendingCreate: PersistedDraft['pendingCreate'];
}

function useCreateFoodDiaryEntries() {
  const client = useApolloClient();
  const createEntries = ({foods, mealType, logDate, pendingCreate}: CreateEntriesOptions) => {
    const input = foods.map(food => createEntryInput(food, {mealType, logDate}));
    return logEntries(client, {mutation: CreateEntriesDocument, input, date: logDate, pendingCreate});
  };
  return {createEntries};
}

/**
 * The day to log to. If the picker was opened for today, it follows the calendar while it is empty, like the diary behind it.
 * Picked foods stay on the day on which they were picked.
 */
function useDayToLog(logDate: Date) {
  const today = getStartOfDateInUTC(useToday());
  // Fixed at the first render, because after midnight logDate would no longer equal today.
  const [wasToday] = useState(() => isEqual(logDate, today));
  const [day, setDay] = useState(logDate);
  const [hasFoods, setHasFoods] = useState(false);
  const isNoLongerToday = wasToday && !isEqual(day, today);
  // Setting state during render makes React render again at once. The day then equals today, so
  // the condition is false and there is no loop. Opened on the 5th and still empty on the 6th, the
  // picker moves to the 6th; with a food picked it stays on the 5th and isNoLongerToday remains
  // true.
  if (isNoLongerToday && !hasFoods) setDay(today);
  return {day, isNoLongerToday, setHasFoods};
}
