import {z} from 'zod';

import {useStoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import type {Draft} from '@/shared/form';

const keptSchema = z.object({version: z.string(), entered: z.unknown()});
const openRecord = (name: string) => userRecord(name, keptSchema.nullable(), null, {expiresAfter: {days: 7}});

/** By the workouts' ids. What was done and how it was are corrected on different screens. */
const records = {done: openRecord('WORKOUT_CORRECTIONS'), feedback: openRecord('WORKOUT_FEEDBACK')};

/** All corrections to a logged workout: kept until they are saved or dropped, also after the app's end. */
export function workoutEditDraft(clientWorkoutId: string): Draft {
  const parts = [records.done(clientWorkoutId), records.feedback(clientWorkoutId)];
  return {read: () => parts.map(({read}) => read()), clear: () => parts.forEach(({remove}) => remove())};
}

export const useHasCorrectedSets = (clientWorkoutId: string) => {
  const [corrections] = useStoredRecord(records.done(clientWorkoutId));
  return corrections !== null;
};

/**
 * Opens some of them. `version` is all that they build on, such as the sets as the server has them and the client's units: where
 * any of it has changed since, nothing comes back, and a correction from another phone isn't overwritten.
 */
export function openCorrections<Entered>(
  part: keyof typeof records,
  clientWorkoutId: string,
  version: unknown,
  schema: z.ZodType<Entered>,
) {
  const {read, write, remove} = records[part](clientWorkoutId);
  const text = JSON.stringify(version);
  return {
    read: () => {
      const kept = read();
      return kept?.version === text ? schema.safeParse(kept.entered).data : undefined;
    },
    write: (entered: Entered) => void write({version: text, entered}),
    remove,
  };
}
