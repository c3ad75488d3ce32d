import type {TypedDocumentNode} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import type {UseCreateLogFoodDiary_CreateEntriesMutation as CreatedEntries} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryEntryCreateInput} from '@/api/schemaTypes.generated';
import {useSave} from '@/shared/form';

import {askForDiaryDay, changeDiaryDay, readDiaryDay, refreshDiaryDay} from './diaryDays';

interface LogOptions {
  /** The place in the code, for the report of a failure. */
  module: string;
  failureTitle?: string;
  /** Each screen sends its own. */
  mutation: TypedDocumentNode<CreatedEntries, {input: FoodDiaryEntryCreateInput[]}>;
}

/**
 * `logEntries` puts foods into one day of the diary, all in one request, and says whether they are there. After a failure,
 * which the user has been told of, they can be sent again: what has arrived although its answer was lost stays out.
 */
export function useLogEntries({mutation, ...options}: LogOptions) {
  const client = useApolloClient();
  const {isSaving, save} = useSave(options);
  /** The day's entries before the first try. */
  const knownBefore = useRef<ReadonlySet<string>>(null);

  const logEntries = async (input: FoodDiaryEntryCreateInput[], date: Date, onTryAgain?: () => void) => {
    let missing = input;
    const create = async () => {
      knownBefore.current ??= new Set(
        (readDiaryDay(client, date) ?? (await askForDiaryDay(client, date))).map(({id}) => id),
      );
      const {data} = await client.mutate({mutation, variables: {input: missing}});
      const created = data?.foodDiaryEntryCreate?.entries ?? [];
      changeDiaryDay(client.cache, date, entries => [...created, ...entries]);
    };
    const hasArrived = async () => {
      const known = knownBefore.current;
      // Not even the day could be asked for: nothing was sent.
      if (!known) return false;
      const entries = await askForDiaryDay(client, date);
      missing = leaveOutArrived(
        input,
        entries.filter(({id}) => !known.has(id)),
      );
      return missing.length === 0;
    };

    if (!(await save(create, {hasArrived, onTryAgain}))) return false;
    knownBefore.current = null;
    void refreshDiaryDay(client, date);
    return true;
  };
  return {isSaving, logEntries};
}

type Identifying = {[Key in 'name' | 'mealType' | 'amount']?: FoodDiaryEntryCreateInput[Key] | null};

/** An earlier try may have stored some of the foods. Each stored one stands for one food. */
export function leaveOutArrived(input: FoodDiaryEntryCreateInput[], arrived: readonly Identifying[]) {
  const left = [...arrived];
  return input.filter(({name, mealType, amount}) => {
    const index = left.findIndex(
      entry => entry.name === name && entry.mealType === mealType && entry.amount === amount,
    );
    if (index >= 0) left.splice(index, 1);
    return index < 0;
  });
}
