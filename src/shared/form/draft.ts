import {z} from 'zod';

import {storedRecord} from '@/core/storage/storedRecord';
import {SUBKEY_SEPARATOR} from '@/core/storage/userRecord';

import type {AnyPendingCreateStore, PendingCreate} from './createOnce';

/** The input of a form, stored on the phone or held by its screen. */
export interface Draft {
  /** Shared by all screens that show this draft. */
  key?: string;
  /** Returns the current input as plain data. */
  read: () => unknown;
  clear: () => void;
}

/** A draft that survives a restart. Created by `useFormDraft` or `toDraft`. */
export interface PersistedDraft extends Draft {
  /** For `createOnce`. Cleared with the draft, so that the next new item doesn't overwrite this one. */
  pendingCreate: AnyPendingCreateStore;
}

const sendingSchema = z
  .object({sent: z.array(z.unknown()), known: z.array(z.string()), entered: z.unknown().optional()})
  .nullable();

/**
 * Turns a `userRecord` with the input of a new item into a draft for `useSaveItem`:
 *
 *     const record = useConst(() => unsentThoughts(lessonId));
 *     const [text, write] = useStoredRecord(record);
 *     const {isSaving, save} = useSaveItem({draft: toDraft(record), …});
 */
export function toDraft({key, read, remove}: {key: string; read: () => unknown; remove: () => void}): PersistedDraft {
  const pendingCreate = storedRecord<PendingCreate<unknown> | null>(
    `${key}${SUBKEY_SEPARATOR}SENDING`,
    sendingSchema,
    null,
  );
  return {
    key,
    pendingCreate: {...pendingCreate, read: () => pendingCreate.read() as PendingCreate<never> | null},
    read,
    clear: () => {
      remove();
      pendingCreate.remove();
    },
  };
}
