import {useEffect} from 'react';
import {z} from 'zod';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {storedRecord} from '@/core/storage/storedRecord';
import {WAITING_FIELD_KEY} from '@/core/storageKeys';
import {mediaPicker} from '@/platform/mediaPicker';
import type {MediaAsset} from '@/platform/mediaPicker.types';

/**
 * The field that opened the gallery or camera. All users of the device share this record, so that a new pick replaces the
 * previous user's.
 */
const pendingField = storedRecord(WAITING_FIELD_KEY, z.object({field: z.string(), since: z.number()}).nullable(), null);

/** Opens the gallery or camera. With a `field`, the result can be recovered if the system kills the app meanwhile. */
export async function pickWithRecovery<Picked>(field: string | undefined, open: () => Promise<Picked>) {
  pendingField.write(field ? {field, since: Date.now()} : null);
  try {
    return await open();
  } finally {
    pendingField.remove();
  }
}

/**
 * Android may kill the app while the camera is open. Passes the recovered photo or video to `receive` once the field is
 * mounted again.
 */
export function useRecoveredPick(
  field: string | undefined,
  receive: (getResult: () => Promise<MediaAsset | null>) => void,
) {
  const recover = useLatestCallback(() => {
    const pending = pendingField.read();
    if (!field || pending?.field !== field) return;
    pendingField.remove();
    receive(() => mediaPicker.getPendingResult(pending.since));
  });
  useEffect(recover, [field, recover]);
}
