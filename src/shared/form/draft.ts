import {z} from 'zod';

import {storedRecord} from '@/core/storage/storedRecord';
import {SUBKEY_SEPARATOR} from '@/core/storage/userRecord';

import type {AnyMemory, Sending} from './createOnce';

/** What was entered, where it outlives the press: on the phone, or on a screen that stays. */
export interface Draft {
  /** The same for every screen that shows this draft. */
  key?: string;
  /** Gives what is there at that moment, as plain data. */
  read: () => unknown;
  clear: () => void;
}

/** What the phone keeps until it is saved or given up, and what is known of its sending: from `useFormDraft` or `toDraft`. */
export interface PersistedDraft extends Draft {
  /** For `createOnce`. It goes with the draft: what is given up must not be corrected by the next new thing. */
  memory: AnyMemory;
}

const sendingSchema = z
  .object({sent: z.array(z.unknown()), known: z.array(z.string()), entered: z.unknown().optional()})
  .nullable();

/**
 * The draft of something new that an `userRecord` keeps, for `useSaveItem`:
 *
 *     const record = useConst(() => unsentThoughts(lessonId));
 *     const [text, write] = useStoredRecord(record);
 *     const {isSaving, save} = useSaveItem({draft: toDraft(record), …});
 */
export function toDraft({key, read, remove}: {key: string; read: () => unknown; remove: () => void}): PersistedDraft {
  const memory = storedRecord<Sending<unknown> | null>(`${key}${SUBKEY_SEPARATOR}SENDING`, sendingSchema, null);
  return {
    key,
    memory: {...memory, read: () => memory.read() as Sending<never> | null},
    read,
    clear: () => {
      remove();
      memory.remove();
    },
  };
}
