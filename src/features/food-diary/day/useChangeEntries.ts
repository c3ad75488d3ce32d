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

/**
 * Changes and deletes what a slot holds. Whatever shows the entry follows at once, by the cache, and goes back to what it was
 * when the server refuses.
 */
export function useChangeEntries(logDate: Date) {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const options = {
    module: 'FoodDiaryScreenMeal',
    failureTitle: t('common.unknown_error'),
    // It may have arrived though the answer was lost, and the network with it.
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
    // What becomes of it once the entry is deleted is nobody's concern.
    const isThere = () => isInDiary(client, logDate, input.id);
    const send = async () => {
      try {
        if (isThere()) await update();
      } catch (error) {
        if (isThere()) throw error;
      }
    };
    const onSaved = () => {
      if (isThere()) Toast.show({status: 'success', title: t('food_diary.log_updated')});
    };
    // One after the other: a second amount is neither dropped nor overtaken by the first.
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
    isGone: async ({id}) => lacksId(await fetchDiaryDay(client, logDate), id),
    onDeleted: entry => {
      // Every list drops an entry that is gone, the recently logged foods too.
      const forget = () => client.cache.evict({id: client.cache.identify(entry)});
      forget();
      void refreshRecentFoods(client);
      // The answer to its last change would bring it back.
      void lastUpdate.current.then(forget);
    },
  });

  return {updateEntry, deleteEntry};
}
