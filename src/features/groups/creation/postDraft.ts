/*
 * Keeps the unsent text, media and upload ids of a group post in a stored record, one for each
 * group id. The plain functions read and write that record outside rendering, while the hook
 * subscribes a screen to it and adds the setters.
 */
import {z} from 'zod';

import {useStoredRecord} from '@/core/storage/storedRecord';
import {userRecord} from '@/core/storage/userRecord';

import {draftMediaSchema, useDraftMedia} from '../writing/draftMedia';

const draftSchema = z.object({
  text: z.string(),
  media: draftMediaSchema,
  /** Server ids of uploaded files, by local URL. */
  fileIds: z.record(z.string(), z.string()),
});

/** Persisted because Android may kill the app while its camera is open. */
const draftRecord = userRecord(
  'GROUP_POST',
  draftSchema,
  {text: '', media: null, fileIds: {}},
  {expiresAfter: {days: 30}},
);

export type PostDraft = ReturnType<typeof openPostDraft>;

export function openPostDraft(clientGroupId: string) {
  const record = draftRecord(clientGroupId);
  // Merges into the stored draft, so fields that aren't named keep their value: change({text:
  // 'Hi'}) leaves media and fileIds as they are.
  const change = (changes: Partial<z.infer<typeof draftSchema>>) =>
    void record.change(draft => ({...draft, ...changes}));
  return {
    record,
    change,
    // Null both without a uri and for one with no saved upload.
    getFileId: (uri: string | undefined) => (uri && record.read().fileIds[uri]) || null,
    saveFileId: (uri: string, id: string) => change({fileIds: {...record.read().fileIds, [uri]: id}}),
  };
}

export function usePostDraft(draft: PostDraft) {
  const [{text, media}] = useStoredRecord(draft.record);
  return {
    text,
    setText: (next: string) => draft.change({text: next}),
    ...useDraftMedia(draft, media),
  };
}
