import {useState} from 'react';
import {z} from 'zod';

import type {StoredRecord} from '@/core/storage/storedRecord';
import {toDraft} from '@/shared/form';
import {isLocalFile, type PickedMedia, useDiscardMissingFile} from '@/shared/media';

export const draftMediaSchema = z
  .custom<PickedMedia>(media => isLocalFile((media as PickedMedia | null)?.uri))
  .nullable();

interface MediaDraft {
  record: Pick<StoredRecord<{text: string}>, 'read' | 'remove'> & {key: string};
  change: (changes: {media: PickedMedia | null}) => void;
}

/** State of a draft's attachment. Files picked in a browser can't be persisted. */
export function useDraftMedia(
  {record, change}: MediaDraft,
  savedMedia: PickedMedia | null,
  saveMedia = (media: PickedMedia | null) => change({media}),
) {
  const {pendingCreate, clear} = toDraft(record);
  const [temporaryMedia, setTemporaryMedia] = useState<PickedMedia | null>(null);
  const media = savedMedia ?? temporaryMedia;
  const setMedia = (next: PickedMedia | null) => {
    const canPersist = isLocalFile(next?.uri);
    setTemporaryMedia(canPersist ? null : next);
    saveMedia(canPersist ? next : null);
  };
  // Keep the pending upload record: the draft may have been sent.
  useDiscardMissingFile(savedMedia, () => change({media: null}));
  return {
    media,
    setMedia,
    /** Passed to `useSaveItem`: the values to save, and how to clear them afterwards. */
    persistedDraft: {
      key: record.key,
      pendingCreate,
      read: (): unknown => ({text: record.read().text, media}),
      clear: () => {
        setMedia(null);
        clear();
      },
    },
  };
}
