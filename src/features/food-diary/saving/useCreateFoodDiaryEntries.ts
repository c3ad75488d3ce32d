import {useRef, useState} from 'react';

import {UseCreateLogFoodDiary_CreateEntriesDocument} from '@/api/operations/food-diary/LogFood.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useLogEntries} from '@/shared/food-diary';

import {type AddedFood, createEntryInput, type DiarySlot} from '../foods/addedFoods';
import type {entriesBefore} from '../foods/unsavedFoods';

interface LoggedFoods extends DiarySlot {
  foods: readonly AddedFood[];
  /** Runs once the foods are in the diary, wherever the user is by then. */
  onFoodLogged: () => void;
  memory?: ReturnType<typeof entriesBefore>;
}

/** `createEntries` puts the picked foods into the diary, and says whether they are there. `isLogging` stays true from then on. */
export function useCreateFoodDiaryEntries() {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, logEntries} = useLogEntries({
    module: 'useCreateFoodDiaryEntries',
    failureTitle: t('common.unknown_error'),
    mutation: UseCreateLogFoodDiary_CreateEntriesDocument,
  });
  const [isLogged, setIsLogged] = useState(false);
  const attempt = useRef<Promise<boolean>>(null);

  const log = ({foods, mealType, logDate, onFoodLogged, memory}: LoggedFoods) => {
    const input = foods.map(food => createEntryInput(food, {mealType, logDate}));
    const onLogged = () => {
      setIsLogged(true);
      trackEvent({feature: 'FoodDiary', action: 'EntrySaved', mealType});
      onFoodLogged();
    };
    return logEntries(input, logDate, {onLogged, memory});
  };

  /** A press while one is under way, or after it has succeeded, sends nothing and ends as that one does. */
  const createEntries = (logged: LoggedFoods) => {
    attempt.current ??= log(logged).then(isDone => {
      if (!isDone) attempt.current = null;
      return isDone;
    });
    return attempt.current;
  };

  return {createEntries, isLogging: isSaving || isLogged};
}
