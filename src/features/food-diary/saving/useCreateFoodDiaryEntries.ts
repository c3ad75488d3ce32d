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

/** `createEntries` puts the picked foods into the diary, and says whether they are there. */
export function useCreateFoodDiaryEntries() {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {logEntries} = useLogEntries({
    module: 'useCreateFoodDiaryEntries',
    failureTitle: t('common.unknown_error'),
    mutation: UseCreateLogFoodDiary_CreateEntriesDocument,
  });

  const createEntries = ({foods, mealType, logDate, onFoodLogged, memory}: LoggedFoods) => {
    const input = foods.map(food => createEntryInput(food, {mealType, logDate}));
    const onLogged = () => {
      trackEvent({feature: 'FoodDiary', action: 'EntrySaved', mealType});
      onFoodLogged();
    };
    return logEntries(input, logDate, {onLogged, memory});
  };
  return {createEntries};
}
