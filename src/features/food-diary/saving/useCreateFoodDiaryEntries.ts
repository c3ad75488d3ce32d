import {useApolloClient} from '@apollo/client/react';
import {useRef, useState} from 'react';

import {UseCreateLogFoodDiary_CreateEntriesDocument} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryEntryCreateInput} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';

import {type AddedFood, createEntryInput, type DiarySlot} from '../foods/addedFoods';
import {fetchDiaryDay, readDiaryDay, refreshDiaryDay} from './diaryDays';

interface LoggedFoods extends DiarySlot {
  foods: readonly AddedFood[];
  /** Runs once the foods are in the diary. */
  onFoodLogged: () => void;
}

/**
 * Puts the picked foods into the diary, all in one request. `createEntries` says whether they are there: after a failure,
 * which the user has been told of, the foods can be sent again. `isLogging` stays true once they are logged.
 */
export function useCreateFoodDiaryEntries() {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({module: 'useCreateFoodDiaryEntries', failureTitle: t('common.unknown_error')});
  const [isLogged, setIsLogged] = useState(false);
  const attempt = useRef<Promise<boolean>>(null);
  const knownBefore = useRef<ReadonlySet<string>>(null);

  const log = async ({foods, mealType, logDate, onFoodLogged}: LoggedFoods) => {
    const input = foods.map(food => createEntryInput(food, {mealType, logDate}));
    knownBefore.current ??= new Set(readDiaryDay(client, logDate).map(({id}) => id));
    let missing = input;
    const hasArrived = async () => {
      const entries = await fetchDiaryDay(client, logDate);
      missing = leaveOutArrived(
        input,
        entries.filter(({id}) => !knownBefore.current?.has(id)),
      );
      return missing.length === 0;
    };
    const create = () =>
      client.mutate({mutation: UseCreateLogFoodDiary_CreateEntriesDocument, variables: {input: missing}});

    if (!(await save(create, {hasArrived}))) return false;
    setIsLogged(true);
    void refreshDiaryDay(client, logDate);
    trackEvent({feature: 'FoodDiary', action: 'EntrySaved', mealType});
    onFoodLogged();
    return true;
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

type Identifying = Partial<Record<'name' | 'mealType', string | null>>;

/** An earlier try may have stored some of the foods although its answer was lost. Each stored one stands for one food. */
export function leaveOutArrived(input: readonly FoodDiaryEntryCreateInput[], arrived: readonly Identifying[]) {
  const left = [...arrived];
  return input.filter(({name, mealType}) => {
    const index = left.findIndex(entry => entry.name === name && entry.mealType === mealType);
    if (index >= 0) left.splice(index, 1);
    return index < 0;
  });
}
