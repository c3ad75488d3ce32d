import type {ApolloClient, TypedDocumentNode} from '@apollo/client';

import {FoodDiaryScreenMeal_DeleteEntryDocument as DeleteEntryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import type {UseCreateLogFoodDiary_CreateEntriesMutation as CreatedEntries} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryEntryCreateInput} from '@/api/schemaTypes.generated';
import {createAttempt, type PendingCreateStore, sendUnlessDone} from '@/shared/form';

import {changeDiaryDay, fetchDiaryDay, readDiaryDay, refetchVisibleDays, refreshDiaryDay} from './diaryDays';

interface LoggedEntries {
  /** Each screen has its own mutation. */
  mutation: TypedDocumentNode<CreatedEntries, {input: FoodDiaryEntryCreateInput[]}>;
  input: FoodDiaryEntryCreateInput[];
  date: Date;
  pendingCreate: PendingCreateStore<FoodDiaryEntryCreateInput>;
}

/**
 * Adds foods to one day of the diary in a single request. Use it as the `send` function of a `useSave`. After a failure, call it
 * again with the same `pendingCreate`, even if the user has changed the foods: entries that an earlier request has created are
 * kept if still wanted, and deleted otherwise.
 */
export async function logEntries(client: ApolloClient, {mutation, input, date, pendingCreate}: LoggedEntries) {
  const earlier = pendingCreate.read();
  const known = earlier?.known ?? (readDiaryDay(client, date) ?? (await fetchDiaryDay(client, date))).map(({id}) => id);
  let sent = earlier?.sent ?? [];
  let missing = input;

  const create = async () => {
    sent = [...sent, ...missing];
    pendingCreate.write({sent, known});
    const {data} = await client.mutate({mutation, variables: {input: missing}});
    const created = data?.foodDiaryEntryCreate?.entries ?? [];
    changeDiaryDay(client.cache, date, entries => [...created, ...entries]);
  };
  const isApplied = async () => {
    const entries = await fetchDiaryDay(client, date);
    const added = entries.filter(({id}) => !known.includes(id));
    const compared = compareWithCreated(input, added, sent);
    for (const {id} of compared.unwanted) await client.mutate({mutation: DeleteEntryDocument, variables: {id}});
    missing = compared.missing;
    return missing.length === 0;
  };

  const attempt = {...createAttempt(), isUncertain: Boolean(earlier)};
  try {
    await sendUnlessDone(attempt, create, isApplied);
  } catch (error) {
    if (!attempt.isUncertain) pendingCreate.remove?.();
    void refetchVisibleDays(client);
    throw error;
  }
  pendingCreate.remove?.();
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
 * Compares the wanted foods with the entries that the server has added since the first attempt. Returns the foods that are still
 * missing and the entries that the user no longer wants. Each entry matches one food.
 */
export function compareWithCreated<Wanted extends Comparable, Entry extends Comparable>(
  wanted: readonly Wanted[],
  created: readonly Entry[],
  sent: readonly Comparable[],
) {
  const remaining = [...created];
  const missing = wanted.filter(food => {
    const index = remaining.findIndex(entry => isSame(entry, food));
    if (index >= 0) remaining.splice(index, 1);
    return index < 0;
  });
  // Other new entries were logged on another device.
  return {missing, unwanted: remaining.filter(entry => sent.some(food => isSame(entry, food)))};
}
