import {useEffect} from 'react';
import {z} from 'zod';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {storedRecord} from '@/core/storage/storedRecord';
import {WAITING_FIELD_KEY} from '@/core/storageKeys';
import {mediaPicker} from '@/platform/mediaPicker';
import type {MediaAsset} from '@/platform/mediaPicker.types';

/**
 * The field that waits for a picture while the library or the camera is open. There is one for the whole phone, whoever is signed
 * in: the next person's takes its place, and nobody gets another's picture.
 */
const waitingField = storedRecord(WAITING_FIELD_KEY, z.object({field: z.string(), since: z.number()}).nullable(), null);

/** Opens the library or the camera for a field. Without one, what the phone interrupts is lost. */
export async function pickWithRecovery<Picked>(field: string | undefined, open: () => Promise<Picked>) {
  waitingField.write(field ? {field, since: Date.now()} : null);
  try {
    return await open();
  } finally {
    waitingField.remove();
  }
}

/** Phones end an app while its camera is open: once the field is there again, `receive` gets what was taken meanwhile. */
export function useInterruptedPick(
  field: string | undefined,
  receive: (take: () => Promise<MediaAsset | null>) => void,
) {
  const look = useLatestCallback(() => {
    const waiting = waitingField.read();
    if (!field || waiting?.field !== field) return;
    waitingField.remove();
    receive(() => mediaPicker.getPendingResult(waiting.since));
  });
  useEffect(look, [field, look]);
}
