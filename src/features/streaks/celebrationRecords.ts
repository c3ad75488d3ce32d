import {z} from 'zod';

import type {TrackingGoalType} from '@/api/schemaTypes.generated';
import {keyValueStore} from '@/platform/keyValueStore';

import type {CelebrationRecords} from './celebrations';

const lengthsSchema = z.record(z.string(), z.number());

/** Kept on the phone for each client, also after a logout. */
export function createCelebrationRecords(profileId: string) {
  const goalKey = (type: TrackingGoalType) => `${profileId}-lastCelebrated-${type}`;
  const streaksKey = `${profileId}-celebratedStreaks`;

  const readLengths = () => {
    try {
      return lengthsSchema.parse(JSON.parse(keyValueStore.get(streaksKey) ?? '{}'));
    } catch {
      return {}; // the sheet stands beside the tabs: a broken record must not take them down
    }
  };

  return {
    getLastCelebration: type => {
      const stored = keyValueStore.get(goalKey(type));
      return stored ? new Date(stored) : undefined;
    },
    getCelebratedLength: streakId => readLengths()[streakId],
    updateLastCelebrationDate: (type: TrackingGoalType) => keyValueStore.set(goalKey(type), new Date().toISOString()),
    setCelebratedLength: (streakId: string, length: number) =>
      keyValueStore.set(streaksKey, JSON.stringify({...readLengths(), [streakId]: length})),
  } satisfies CelebrationRecords & Record<string, unknown>;
}
