import type {TypedDocumentNode} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {FoodDiaryScreenMeal_DeleteEntryDocument as DeleteEntryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import type {UseCreateLogFoodDiary_CreateEntriesMutation as CreatedEntries} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryEntryCreateInput} from '@/api/schemaTypes.generated';
import type {StoredRecord} from '@/core/storage/storedRecord';
import {useSave} from '@/shared/form';

import {askForDiaryDay, changeDiaryDay, readDiaryDay, refetchShownDays, refreshDiaryDay} from './diaryDays';

export interface LogOptions {
  /** The place in the code, for the report of a failure. */
  module: string;
  failureTitle?: string;
  /** Each screen sends its own. */
  mutation: TypedDocumentNode<CreatedEntries, {input: FoodDiaryEntryCreateInput[]}>;
}

interface LogSteps {
  /** Runs once the foods are in the diary, wherever the user is by then. */
  onLogged?: () => void;
  /** As for `useSave`. */
  offersLater?: 'always';
  /** Keeps on the phone which entries the day had before the first try: so what has arrived is found after the app's end too. */
  memory?: StoredRecord<string[] | null>;
}

/**
 * `logEntries` puts foods into one day of the diary, all in one request, and says whether they are there. After a failure,
 * which the user has been told of, they can be sent again, changed or not: of a try that has arrived although its answer was
 * lost, what is still wanted stays, and the rest goes.
 */
export function useLogEntries({mutation, ...options}: LogOptions) {
  const client = useApolloClient();
  const {isSaving, save} = useSave(options);
  /** The day's entries before the first try. */
  const knownBefore = useRef<ReadonlySet<string>>(null);
  const sent = useRef<FoodDiaryEntryCreateInput[]>([]);

  const logEntries = async (
    input: FoodDiaryEntryCreateInput[],
    date: Date,
    {onLogged, offersLater, memory}: LogSteps = {},
  ) => {
    let missing = input;
    const interrupted = knownBefore.current ? null : memory?.read();
    const create = async () => {
      if (interrupted) {
        // Of those nothing is taken back: the client has seen them in the diary since.
        knownBefore.current = new Set(interrupted);
        if (await hasArrived()) return;
      }
      knownBefore.current ??= new Set(
        (readDiaryDay(client, date) ?? (await askForDiaryDay(client, date))).map(({id}) => id),
      );
      sent.current = [...sent.current, ...missing];
      memory?.write([...knownBefore.current]);
      const {data} = await client.mutate({mutation, variables: {input: missing}});
      const created = data?.foodDiaryEntryCreate?.entries ?? [];
      changeDiaryDay(client.cache, date, entries => [...created, ...entries]);
    };
    const hasArrived = async () => {
      const known = knownBefore.current;
      // Not even the day could be asked for: nothing was sent.
      if (!known) return false;
      const entries = await askForDiaryDay(client, date);
      const compared = compareWithArrived(
        input,
        entries.filter(({id}) => !known.has(id)),
        sent.current,
      );
      for (const {id} of compared.unwanted) await client.mutate({mutation: DeleteEntryDocument, variables: {id}});
      missing = compared.missing;
      return missing.length === 0;
    };
    const onSaved = () => {
      knownBefore.current = null;
      sent.current = [];
      memory?.remove();
      void refreshDiaryDay(client, date);
      onLogged?.();
    };
    const isLogged = await save(create, {hasArrived, onSaved, offersLater});
    if (!isLogged) void refetchShownDays(client);
    return isLogged;
  };
  return {isSaving, logEntries};
}

type Comparable = {[Key in 'name' | 'mealType' | 'amount' | 'kcal']?: FoodDiaryEntryCreateInput[Key] | null};

const isSame = (one: Comparable, other: Comparable) =>
  one.name === other.name &&
  one.mealType === other.mealType &&
  one.amount === other.amount &&
  // The server may round.
  Math.abs((one.kcal ?? 0) - (other.kcal ?? 0)) < 1;

/**
 * What of the wanted foods an earlier try hasn't stored, and what it has stored that isn't wanted any more: the user may have
 * changed an amount or taken a food out since. Each stored entry stands for one food.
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
  // What was never sent from here comes from somewhere else.
  return {missing, unwanted: left.filter(entry => sent.some(food => isSame(entry, food)))};
}
