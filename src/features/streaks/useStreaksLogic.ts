/*
 * Works out which goals and streaks still have to be celebrated, and records the ones that have
 * been. Marking writes to storage on the phone and forces a render, which recomputes both the
 * celebrations and the ids of streaks the server hasn't been told about. An effect then sends
 * those ids and repeats this on every retry trigger, until refreshed goals leave nothing unsent.
 */
import {useMutation} from '@apollo/client/react';
import {useEffect, useMemo, useReducer} from 'react';
import {z} from 'zod';

import {UseStreakLogic_MarkStreakAsCelebratedDocument} from '@/api/operations/goals/Streaks.generated';
import type {TrackingGoalType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useNow} from '@/core/react/today';
import {onRetryTriggered} from '@/core/retryTrigger';
import {storedRecord} from '@/core/storage/storedRecord';
import {useDateLocale} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';

import {type CelebrationRecords, getCelebrations, getUnsentStreaks} from './celebrations';
import {type Streak, useStreakGoals} from './useStreakGoals';

/** Celebrations are marked on the phone first, so each appears only once, even offline. */
export function useStreaksLogic() {
  const {profileId} = useProfile();
  const {dateLocale} = useDateLocale();
  const {goals = [], isRefetching} = useStreakGoals();
  const records = useMemo(() => createCelebrationRecords(profileId), [profileId]);
  // `records` isn't React state, so re-render manually.
  const [, rerender] = useReducer((count: number) => count + 1, 0);

  const [markStreak] = useMutation(UseStreakLogic_MarkStreakAsCelebratedDocument, {context: {canRetry: true}});
  // Joined into a string so that the effect compares ids by value. A new array on each render
  // would send the mutations again every time.
  const unsentIds = getUnsentStreaks(goals, records).join();
  useEffect(() => {
    if (!unsentIds) return;
    const send = () =>
      unsentIds.split(',').forEach(streakId => void markStreak({variables: {streakId}}).catch(console.warn));
    send();
    // Returns the unsubscribe function as the effect's cleanup, so an outdated list of ids isn't
    // sent again.
    return onRetryTriggered(send);
  }, [unsentIds, markStreak]);

  return {
    celebrations: getCelebrations(goals, records, useNow(), dateLocale),
    isRefetching,
    // Stays on the phone. Only streaks are reported to the server.
    markGoalAsCelebrated: (type: TrackingGoalType) => {
      records.updateLastCelebrationDate(type);
      rerender();
    },
    markStreakAsCelebrated: ({id, length}: Streak) => {
      // Stores the length, not just a flag, so a streak that has since grown can be told apart
      // from the celebrated one.
      records.setCelebratedLength(id, length ?? 0);
      rerender();
    },
  };
}

/** Stored per client. Not deleted on logout. */
function createCelebrationRecords(profileId: string) {
  // The profile id is part of each key, so clients sharing a phone don't hide each other's
  // celebrations.
  const goalKey = (type: TrackingGoalType) => `${profileId}-lastCelebrated-${type}`;
  const lengths = storedRecord(`${profileId}-celebratedStreaks`, z.record(z.string(), z.number()), {});

  return {
    getLastCelebration: type => {
      const stored = keyValueStore.get(goalKey(type));
      return stored ? new Date(stored) : undefined;
    },
    getCelebratedLength: streakId => lengths.read()[streakId],
    updateLastCelebrationDate: (type: TrackingGoalType) => keyValueStore.set(goalKey(type), new Date().toISOString()),
    // Merges into the existing record to keep the lengths of other streaks.
    setCelebratedLength: (streakId: string, length: number) =>
      void lengths.change(current => ({...current, [streakId]: length})),
  } satisfies CelebrationRecords & Record<string, unknown>;
}
