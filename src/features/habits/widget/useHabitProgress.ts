/*
 * Adds and deletes a habit's progress on one day and keeps the Apollo cache in step with the
 * server. Both operations go through change, which gives useSave the request, a check whether the
 * change was stored, and the analytics event to send once saved. After a success, the habit's
 * cached progress lists are edited directly, which updates the components that read them.
 */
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

/** The UI updates only after the response. */
export function useHabitProgress(day: Date) {
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {pageOrScreen} = useNavigationScreen();
  const {isSaving, save} = useSave({module: 'useHabitProgress'});

  // Returns undefined if the response or the habit is absent. Callers must tell that apart from an
  // empty list, which means that the habit has no progress.
  const fetchProgress = async ({id}: TinyHabit) => {
    const data = await queryUncached(client, TINY_HABITS_WIDGET_QUERY, getDayInterval(day));
    return data?.me?.profile?.tinyHabits?.find(habit => habit.id === id)?.progress;
  };

  // Both isApplied callbacks also update the cache, because a request that failed on the way back
  // never reached the cache update at the end of send.
  const change = (
    action: 'HabitChecked' | 'HabitUnchecked',
    send: () => Promise<unknown>,
    isApplied: () => Promise<boolean>,
  ) => {
    const sendAndRefetchOnError = async () => {
      try {
        await send();
      } catch (error) {
        // Not awaited, so that the error reaches save without waiting for the refetch.
        void refetchActive(client, [TINY_HABITS_WIDGET_QUERY]);
        // Without this, save would see a fulfilled promise and take the failure for a success.
        throw error;
      }
    };
    return save(sendAndRefetchOnError, {
      isApplied,
      onSaved: () => trackEvent({feature: 'Habits', action, pageOrScreen}),
    });
  };

  const addHabitProgress = (habit: TinyHabit) =>
    change(
      'HabitChecked',
      async () => {
        // The time of day is the current one, moved to the row's day: ticking 3 March at 14:30 on
        // 5 March is 2 days back and gives 3 March, 14:30.
        const {data} = await client.mutate({
          mutation: TinyHabitItem_TinyHabitProgressCreateDocument,
          variables: {input: {habitId: habit.id, trackedAt: getTrackedAt(day, new Date()).toISOString()}},
        });
        const progress = data?.tinyHabitProgressCreate?.progress;
        if (!progress) throw new Error('The server returned no habit progress');
        addToProgressLists(client.cache, habit, progress);
      },
      async () => {
        // Searches by day, because the id of the new progress is unknown if the response got lost.
        const progress = findProgressOn(day, await fetchProgress(habit));
        if (progress) addToProgressLists(client.cache, habit, progress);
        return progress !== undefined;
      },
    );

  const deleteHabitProgress = async (habit: TinyHabit) => {
    // The habit passed in must contain the day's progress, as deleting needs its id. Without one,
    // nothing is sent and the result is false.
    const progress = findProgressOn(day, habit.progress);
    if (!progress) return false;
    const {id} = progress;
    return change(
      'HabitUnchecked',
      async () => {
        const {data} = await withStreakRefetch(client, habit, () =>
          client.mutate({mutation: TinyHabitItem_TinyHabitProgressArchiveDocument, variables: {id}}),
        );
        if (!data?.tinyHabitProgressArchive?.success) throw new Error('The server did not delete the habit progress');
        removeFromProgressLists(client.cache, habit, id);
      },
      async () => {
        const stored = await fetchProgress(habit);
        // An absent list proves nothing, so it yields false. Only a loaded list without the id
        // counts: for id "a", a list with just "b" yields true.
        const isDeleted = Boolean(stored) && !stored?.some(other => other.id === id);
        if (isDeleted) removeFromProgressLists(client.cache, habit, id);
        return isDeleted;
      },
    );
  };

  return {addHabitProgress, deleteHabitProgress, isSaving};
}

/**
 * Unlike creating progress, deleting it doesn't return the new streak. Clear the cached one until it's refetched, so
 * that no outdated streak is celebrated.
 */
async function withStreakRefetch<Result>(client: ApolloClient, habit: TinyHabit, send: () => Promise<Result>) {
  client.cache.modify({id: client.cache.identify({...habit}), fields: {streakDaysCount: () => null}});
  try {
    return await send();
  } finally {
    // Runs after a failed request too, since the streak was cleared beforehand and would otherwise
    // stay null.
    void refetchActive(client, [TinyHabitsStreaksBottomSheet_TinyHabitsDocument, YouScreenStreaks_StreaksDocument]);
  }
}

type UpdateList = (
  entries: readonly Reference[] | null,
  details: {readField: (name: string, of: Reference) => unknown},
) => readonly Reference[];

/** The cache has one progress list per loaded day. Update them all: components filter by day. */
const updateProgressLists = (cache: ApolloCache, habit: TinyHabit, progress: UpdateList) =>
  cache.modify({id: cache.identify({...habit}), fields: {progress}});

function addToProgressLists(cache: ApolloCache, habit: TinyHabit, progress: Progress) {
  // The lists hold references, so the progress must be written as an object of its own first.
  // Without a reference to it, the lists stay as they are.
  const entry = cache.writeFragment({fragment: TinyHabitItem_TinyHabitProgressFragmentDoc, data: progress});
  if (!entry) return;
  removeFromProgressLists(cache, habit, progress.id); // a concurrent refetch may have added it already
  updateProgressLists(cache, habit, entries => [...(entries ?? []), entry]);
}

/**
 * Ids are read with readField because the entries are references, not the progress objects.
 */
const removeFromProgressLists = (cache: ApolloCache, habit: TinyHabit, id: string) =>
  updateProgressLists(cache, habit, (entries, {readField}) =>
    (entries ?? []).filter(entry => readField('id', entry) !== id),
  );
