import {z} from 'zod';

import {useStoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';
import type {Draft} from '@/shared/form';

const correctionsSchema = z.object({version: z.string(), entered: z.unknown()});
const openRecord = (name: string) => userRecord(name, correctionsSchema.nullable(), null, {expiresAfter: {days: 7}});

/** Keyed by workout id. Sets and ratings are corrected on different screens. */
const records = {done: openRecord('WORKOUT_CORRECTIONS'), feedback: openRecord('WORKOUT_FEEDBACK')};

/** All unsaved corrections to a logged workout. They survive a restart. */
export function workoutEditDraft(clientWorkoutId: string): Draft {
  const parts = [records.done(clientWorkoutId), records.feedback(clientWorkoutId)];
  return {read: () => parts.map(({read}) => read()), clear: () => parts.forEach(({remove}) => remove())};
}

export const useHasCorrectedSets = (clientWorkoutId: string) => {
  const [corrections] = useStoredRecord(records.done(clientWorkoutId));
  return corrections !== null;
};

/**
 * Opens the unsaved corrections of one screen. `version` is the data that they are based on, such as the saved sets and
 * the client's units. If it has changed, they are ignored, so they can't overwrite a correction from another phone.
 */
export function getCorrectionsDraft<Entered>(
  part: keyof typeof records,
  clientWorkoutId: string,
  version: unknown,
  schema: z.ZodType<Entered>,
) {
  const {read, write, remove} = records[part](clientWorkoutId);
  const text = JSON.stringify(version);
  return {
    read: () => {
      const stored = read();
      return stored?.version === text ? schema.safeParse(stored.entered).data : undefined;
    },
    write: (entered: Entered) => void write({version: text, entered}),
    remove,
  };
}
