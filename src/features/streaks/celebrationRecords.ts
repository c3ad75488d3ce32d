/*
 * Stores when a goal type was last celebrated and at which length a streak was, with the profile
 * id in the keys so that clients on one phone don't share records.
 */
import {z} from 'zod';

import type {TrackingGoalType} from '@/api/schemaTypes.generated';
import {storedRecord} from '@/core/storage/storedRecord';
import {keyValueStore} from '@/platform/keyValueStore';

import type {CelebrationRecords} from './celebrations';

/** Kept on the phone for each client, also after a logout. */
export function createCelebrationRecords(profileId: string) {
  const goalKey = (type: TrackingGoalType) => `${profileId}-lastCelebrated-${type}`;
  // One record holds the lengths of all streaks by id, so a change must spread the known ones to
  // keep them.
  const lengths = storedRecord(`${profileId}-celebratedStreaks`, z.record(z.string(), z.number()), {});

  return {
    getLastCelebration: type => {
      const stored = keyValueStore.get(goalKey(type));
      return stored ? new Date(stored) : undefined;
    },
    getCelebratedLength: streakId => lengths.read()[streakId],
    updateLastCelebrationDate: (type: TrackingGoalType) => keyValueStore.set(goalKey(type), new Date().toISOString()),
    setCelebratedLength: (streakId: string, length: number) =>
      void lengths.change(known => ({...known, [streakId]: length})),
  } satisfies CelebrationRecords & Record<string, unknown>;
}
