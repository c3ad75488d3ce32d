import type {ApolloClient, TypedDocumentNode} from '@apollo/client';

import {FoodDiaryScreenMeal_DeleteEntryDocument as DeleteEntryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import type {UseCreateLogFoodDiary_CreateEntriesMutation as CreatedEntries} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryEntryCreateInput} from '@/api/schemaTypes.generated';
import {newAttempt, type PendingCreateStore, sendUnlessDone} from '@/shared/form';

import {changeDiaryDay, fetchDiaryDay, readDiaryDay, refetchShownDays, refreshDiaryDay} from './diaryDays';

interface LoggedEntries {
  /** Each screen sends its own. */
  mutation: TypedDocumentNode<CreatedEntries, {input: FoodDiaryEntryCreateInput[]}>;
  input: FoodDiaryEntryCreateInput[];
  date: Date;
  memory: PendingCreateStore<FoodDiaryEntryCreateInput>;
}

/**
 * Adds foods to one day of the diary in a single request, as the `send` of a `useSave`. If it fails, call it again with the same
 * `memory`. The foods may have changed: of an earlier request whose response was lost, entries that are still wanted stay, and
 * the others are deleted.
 */
export async function logEntries(client: ApolloClient, {mutation, input, date, memory}: LoggedEntries) {
  const earlier = memory.read();
  const known = earlier?.known ?? (readDiaryDay(client, date) ?? (await fetchDiaryDay(client, date))).map(({id}) => id);
  let sent = earlier?.sent ?? [];
  let missing = input;

  const create = async () => {
    sent = [...sent, ...missing];
    memory.write({sent, known});
    const {data} = await client.mutate({mutation, variables: {input: missing}});
    const created = data?.foodDiaryEntryCreate?.entries ?? [];
    changeDiaryDay(client.cache, date, entries => [...created, ...entries]);
  };
  const hasArrived = async () => {
    const entries = await fetchDiaryDay(client, date);
    const added = entries.filter(({id}) => !known.includes(id));
    const compared = compareWithArrived(input, added, sent);
    for (const {id} of compared.unwanted) await client.mutate({mutation: DeleteEntryDocument, variables: {id}});
    missing = compared.missing;
    return missing.length === 0;
  };

  const attempt = {...newAttempt(), isUncertain: Boolean(earlier)};
  try {
    await sendUnlessDone(attempt, create, hasArrived);
  } catch (error) {
    if (!attempt.isUncertain) memory.remove?.();
    void refetchShownDays(client);
    throw error;
  }
  memory.remove?.();
  void refreshDiaryDay(client, date);
}

type Comparable = {[Key in 'name' | 'mealType' | 'amount' | 'kcal']?: FoodDiaryEntryCreateInput[Key] | null};

const isSame = (one: Comparable, other: Comparable) =>
  one.name === other.name &&
  one.mealType === other.mealType &&
  one.amount === other.amount &&
  // The server may round.
  Math.abs((one.kcal ?? 0) - (other.kcal ?? 0)) < 1;

/**
 * After a lost response: which of the wanted foods are still to be sent, and which entries to delete because the user has changed
 * or removed them since. Each entry matches one food.
 */
export function compareWithArrived<Wanted extends Comparable, Entry extends Comparable>(
  wanted: readonly Wanted[],
  arrived: readonly Entry[],
  sent: readonly Comparable[],
) {
  const left = [...arrived];
  const missing = wanted.filter(food => {
    const index = left.findIndex(entry => isSame(entry, food));
    if (index >= 0) left.splice(index, 1);
    return index < 0;
  });
  // Entries that were never sent from here were logged elsewhere.
  return {missing, unwanted: left.filter(entry => sent.some(food => isSame(entry, food)))};
}
