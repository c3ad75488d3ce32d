import type {ApolloCache, ApolloClient, Reference} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import {YouScreenStreaks_StreaksDocument} from '@/api/operations/account/YouScreen.generated';
import {TinyHabitsStreaksBottomSheet_TinyHabitsDocument} from '@/api/operations/habits/HabitStreaks.generated';
import {
  type TinyHabitItem_TinyHabitProgressFragment as Progress,
  TinyHabitItem_TinyHabitProgressArchiveDocument,
  TinyHabitItem_TinyHabitProgressCreateDocument,
  TinyHabitItem_TinyHabitProgressFragmentDoc,
} from '@/api/operations/habits/TinyHabitsWidget.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNavigationScreen} from '@/core/analytics/useNavigationScreen';
import {queryUncached} from '@/core/graphql/queryUncached';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useSave} from '@/shared/form';
import {getDayInterval} from '@/shared/periods';

import {TINY_HABITS_WIDGET_QUERY, type TinyHabit} from '../habitQueries';
import {findProgressOn, getTrackedAt} from './habitDays';

/** Marks a habit as done on a day and takes the mark back, one press at a time. What is shown follows the answer. */
export function useHabitProgress(day: Date) {
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const {isSaving, save} = useSave({module: 'useHabitProgress'});

  const askForProgress = async ({id}: TinyHabit) => {
    const data = await queryUncached(client, TINY_HABITS_WIDGET_QUERY, getDayInterval(day));
    return data?.me?.profile?.tinyHabits?.find(habit => habit.id === id)?.progress;
  };

  const change = (
    action: 'HabitChecked' | 'HabitUnchecked',
    send: () => Promise<unknown>,
    isApplied: () => Promise<boolean>,
  ) => {
    const sendUnlessStored = async () => {
      try {
        await send();
      } catch (error) {
        void refetchActive(client, [TINY_HABITS_WIDGET_QUERY]);
        throw error;
      }
    };
    return save(sendUnlessStored, {
      isApplied,
      onSaved: () => trackEvent({feature: 'Habits', action, pageOrScreen}),
    });
  };

  const addHabitProgress = (habit: TinyHabit) =>
    change(
      'HabitChecked',
      async () => {
        const {data} = await client.mutate({
          mutation: TinyHabitItem_TinyHabitProgressCreateDocument,
          variables: {input: {habitId: habit.id, trackedAt: getTrackedAt(day, new Date()).toISOString()}},
        });
        const progress = data?.tinyHabitProgressCreate?.progress;
        if (!progress) throw new Error('The server has not kept the mark');
        addToLists(client.cache, habit, progress);
      },
      async () => {
        const progress = findProgressOn(day, await askForProgress(habit));
        if (progress) addToLists(client.cache, habit, progress);
        return progress !== undefined;
      },
    );

  const deleteHabitProgress = async (habit: TinyHabit) => {
    const progress = findProgressOn(day, habit.progress);
    if (!progress) return false;
    const {id} = progress;
    return change(
      'HabitUnchecked',
      async () => {
        const {data} = await withRecountedStreak(client, habit, () =>
          client.mutate({mutation: TinyHabitItem_TinyHabitProgressArchiveDocument, variables: {id}}),
        );
        if (!data?.tinyHabitProgressArchive?.success) throw new Error('The server has not taken the mark back');
        removeFromLists(client.cache, habit, id);
      },
      async () => {
        const known = await askForProgress(habit);
        const isGone = Boolean(known) && !known?.some(other => other.id === id);
        if (isGone) removeFromLists(client.cache, habit, id);
        return isGone;
      },
    );
  };

  return {addHabitProgress, deleteHabitProgress, isSaving};
}

/** Only a new mark's answer brings the streak. After any other change nothing is celebrated until the server has counted. */
async function withRecountedStreak<Answer>(client: ApolloClient, habit: TinyHabit, send: () => Promise<Answer>) {
  client.cache.modify({id: client.cache.identify({...habit}), fields: {streakDaysCount: () => null}});
  try {
    return await send();
  } finally {
    void refetchActive(client, [TinyHabitsStreaksBottomSheet_TinyHabitsDocument, YouScreenStreaks_StreaksDocument]);
  }
}

type Lists = (
  marks: readonly Reference[] | null,
  details: {readField: (name: string, of: Reference) => unknown},
) => readonly Reference[];

/** The cache holds a list for each day that was looked at. A mark belongs into all: every reader picks its own day's. */
const changeLists = (cache: ApolloCache, habit: TinyHabit, progress: Lists) =>
  cache.modify({id: cache.identify({...habit}), fields: {progress}});

function addToLists(cache: ApolloCache, habit: TinyHabit, progress: Progress) {
  const mark = cache.writeFragment({fragment: TinyHabitItem_TinyHabitProgressFragmentDoc, data: progress});
  if (!mark) return;
  removeFromLists(cache, habit, progress.id); // a list that was asked for meanwhile has it already
  changeLists(cache, habit, marks => [...(marks ?? []), mark]);
}

const removeFromLists = (cache: ApolloCache, habit: TinyHabit, id: string) =>
  changeLists(cache, habit, (marks, {readField}) => (marks ?? []).filter(mark => readField('id', mark) !== id));
