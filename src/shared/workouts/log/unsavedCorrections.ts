import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';

const keptSchema = z.object({version: z.string(), done: z.unknown()});

/** Corrections to logged workouts, by the workouts' ids: until they are saved or dropped, also after the app's end. */
export const unsavedCorrections = ownRecord('WORKOUT_CORRECTIONS', keptSchema.nullable(), null, {keptFor: {days: 7}});

/**
 * Opens them for a player. `version` is all that they build on, such as the sets as the server has them and the client's units:
 * where any of it has changed since, nothing comes back, and a correction from another phone isn't overwritten.
 */
export function openCorrections<Done>(clientWorkoutId: string, version: unknown, schema: z.ZodType<Done>) {
  const {read, write, remove} = unsavedCorrections(clientWorkoutId);
  const text = JSON.stringify(version);
  return {
    read: () => {
      const kept = read();
      return kept?.version === text ? schema.safeParse(kept.done).data : undefined;
    },
    write: (done: Done) => void write({version: text, done}),
    remove,
  };
}
