import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {type Sending, sendingOf} from '@/shared/form';

import {draftMediaSchema, useDraftMedia} from '../writing/draftMedia';

const sentSchema = z.object({body: z.string(), uri: z.string().optional()});

/** What a press has sent: the text, and the local address of what goes with it. */
export type SentPost = z.infer<typeof sentSchema>;

const draftSchema = z.object({
  text: z.string(),
  media: draftMediaSchema,
  sending: sendingOf(sentSchema),
  /** Of what was uploaded, by its local address. */
  fileIds: z.record(z.string(), z.string()),
});

/** What is being written for a group. It outlives the app's end: phones close an app while its camera is open. */
const draftRecord = ownRecord(
  'GROUP_POST',
  draftSchema,
  {text: '', media: null, sending: null, fileIds: {}},
  {keptFor: {days: 30}},
);

export type PostDraft = ReturnType<typeof openPostDraft>;

export function openPostDraft(clientGroupId: string) {
  const record = draftRecord(clientGroupId);
  const change = (changes: Partial<z.infer<typeof draftSchema>>) =>
    void record.change(draft => ({...draft, ...changes}));
  return {
    record,
    change,
    memory: {
      read: () => record.read().sending,
      write: (sending: Sending<SentPost>) => change({sending}),
      remove: () => change({sending: null}),
    },
    getFileId: (uri: string | undefined) => (uri && record.read().fileIds[uri]) || null,
    noteFile: (uri: string, id: string) => change({fileIds: {...record.read().fileIds, [uri]: id}}),
    /** What was sent stays known: a discarded post may have arrived. */
    discard: () => change({text: '', media: null}),
  };
}

export function usePostDraft({record, change}: PostDraft) {
  const [{text, media}] = useStoredRecord(record);
  return {
    text,
    setText: (next: string) => change({text: next}),
    ...useDraftMedia(record, media, next => change({media: next})),
  };
}
