import {useState} from 'react';
import {z} from 'zod';

import type {StoredRecord} from '@/core/storage/storedRecord';
import {toDraft} from '@/shared/form';
import {isLocalFile, type PickedMedia, useDiscardMissingFile} from '@/shared/media';

/** The picture, video or sound of a draft, as the phone keeps it. */
export const draftMediaSchema = z
  .custom<PickedMedia>(media => isLocalFile((media as PickedMedia | null)?.uri))
  .nullable();

interface MediaDraft {
  record: Pick<StoredRecord<{text: string}>, 'read' | 'remove'> & {key: string};
  change: (changes: {media: PickedMedia | null}) => void;
}

/** Shows and changes a draft's file. A browser's goes with the page: it can't be kept. */
export function useDraftMedia(
  {record, change}: MediaDraft,
  kept: PickedMedia | null,
  keep = (media: PickedMedia | null) => change({media}),
) {
  const {memory, clear} = toDraft(record);
  const [passing, setPassing] = useState<PickedMedia | null>(null);
  const media = kept ?? passing;
  const setMedia = (next: PickedMedia | null) => {
    const isKept = isLocalFile(next?.uri);
    setPassing(isKept ? null : next);
    keep(isKept ? next : null);
  };
  // What is known of its upload stays: the draft may have been sent.
  useDiscardMissingFile(kept, () => change({media: null}));
  return {
    media,
    setMedia,
    /** For the save: what it sends, and what is wiped after it. */
    kept: {
      key: record.key,
      memory,
      read: (): unknown => ({text: record.read().text, media}),
      clear: () => {
        setMedia(null);
        clear();
      },
    },
  };
}
