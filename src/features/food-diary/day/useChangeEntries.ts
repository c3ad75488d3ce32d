import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {
  FoodDiaryWidget_CaloriesLoggedQueryDocument as AnyDayDocument,
  FoodDiaryScreenMeal_DeleteEntryDocument as DeleteEntryDocument,
  type FoodDiaryScreenMeal_FoodDiaryEntryFragment as DiaryEntry,
  FoodDiaryScreen_EntriesQueryDocument as EntriesDocument,
  FoodDiaryScreenMeal_FoodDiaryEntryFragmentDoc as EntryFragment,
  FoodDiaryScreenMeal_UpdateEntryDocument as UpdateEntryDocument,
} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {lacksId} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {changeDiaryDay, fetchDiaryDay, isInDiary} from '@/shared/food-diary';
import {useDelete, useSave} from '@/shared/form';
import {Toast} from '@/ui';

import type {FoodMacros} from '../foods/pickedFood';
import {refreshRecentFoods} from '../picker/lists/useRecentFoods';

interface EntryChange extends Pick<DiaryEntry, 'id' | 'amount' | 'kcal'>, Partial<Pick<DiaryEntry, 'amountUnit'>> {
  macros: FoodMacros;
}

export type UpdateEntry = (input: EntryChange) => void;

/** Updates the cache optimistically and restores it if the request fails. */
export function useChangeEntries(logDate: Date) {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const options = {
    module: 'FoodDiaryScreenMeal',
    failureTitle: t('common.unknown_error'),
    // Refetch after errors: the change may have been saved even if the response was lost.
    changes: [EntriesDocument, AnyDayDocument],
  };
  const {save: saveUpdate} = useSave(options);
  const lastUpdate = useRef<Promise<unknown>>(Promise.resolve());

  const updateEntry: UpdateEntry = input => {
    const update = () => {
      const {cache} = client;
      const entry = cache.readFragment({
        fragment: EntryFragment,
        fragmentName: 'FoodDiaryScreenMeal_FoodDiaryEntry',
        id: cache.identify({__typename: 'FoodDiaryEntry', id: input.id}),
      });
      return client.mutate({
        mutation: UpdateEntryDocument,
        variables: {input},
        context: {canRetry: true},
        optimisticResponse: entry
          ? {
              foodDiaryEntryUpdate: {
                __typename: 'FoodDiaryEntryUpdatePayload',
                entry: {...entry, ...input, macros: {...input.macros, __typename: 'Macros'}},
              },
            }
          : undefined,
      });
    };
    // Ignore errors and success messages for an entry that has been deleted in the meantime.
    const stillExists = () => isInDiary(client, logDate, input.id);
    const send = async () => {
      try {
        if (stillExists()) await update();
      } catch (error) {
        if (stillExists()) throw error;
      }
    };
    const onSaved = () => {
      if (stillExists()) Toast.show({status: 'success', title: t('food_diary.log_updated')});
    };
    // Run one at a time, so a second change is neither dropped nor overwritten by the first.
    lastUpdate.current = lastUpdate.current.then(() => saveUpdate(send, {onSaved}));
  };

  const {remove: deleteEntry} = useDelete<DiaryEntry>({
    ...options,
    send: ({id}) =>
      client.mutate({
        mutation: DeleteEntryDocument,
        variables: {id},
        optimisticResponse: {foodDiaryEntryDelete: true},
        update: cache => changeDiaryDay(cache, logDate, entries => entries.filter(entry => entry.id !== id)),
      }),
    isDeleted: async ({id}) => lacksId(await fetchDiaryDay(client, logDate), id),
    onDeleted: entry => {
      // Removes it from every list, including the recently logged foods.
      const removeFromCache = () => client.cache.evict({id: client.cache.identify(entry)});
      removeFromCache();
      void refreshRecentFoods(client);
      // The response to its last update would bring it back.
      void lastUpdate.current.then(removeFromCache);
    },
  });

  return {updateEntry, deleteEntry};
}
