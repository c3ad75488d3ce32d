import {z} from 'zod';

import {useStoredRecord} from '@/core/storage/storedRecord';
import {SUBKEY_SEPARATOR, userRecord} from '@/core/storage/userRecord';
import {toDraft} from '@/shared/form';

import {draftMediaSchema, useDraftMedia} from '../writing/draftMedia';

const answeredSchema = z.object({id: z.string(), name: z.string()});

/** The comment that is being answered, by its id and its author's name. */
export type ReplyTarget = z.infer<typeof answeredSchema>;

const draftSchema = z.object({
  text: z.string(),
  media: draftMediaSchema,
  /** Null for a comment on the post. */
  replyingTo: answeredSchema.nullable(),
  /** Of the uploaded picture or video. */
  fileId: z.string().nullable().default(null),
});

type Draft = z.infer<typeof draftSchema>;

const draftRecord = userRecord(
  'GROUP_COMMENT',
  draftSchema,
  {text: '', media: null, replyingTo: null, fileId: null},
  {expiresAfter: {days: 30}},
);

export type CommentDraft = ReturnType<typeof openCommentDraft>;

/**
 * What is being written on a post's screen. It stays until it is sent, whatever closes the screen. A notification of a comment
 * opens a screen of its own above the post: each has its own draft.
 */
export function openCommentDraft(postId: string, commentId = '') {
  const record = draftRecord(`${postId} ${commentId}`);
  const change = (changes: Partial<Draft>) => void record.change(draft => ({...draft, ...changes}));
  return {
    record,
    change,
    answer: (replyingTo: ReplyTarget | null) => change({replyingTo}),
    /** Who has pressed "Reply" and written nothing begins anew. */
    leave: () => {
      const {text, media} = record.read();
      if (!text.trim() && !media) record.remove();
    },
  };
}

/** Shows a draft, and changes it. */
export function useCommentDraft(draft: CommentDraft) {
  const {record, change} = draft;
  const [{text, media, replyingTo}] = useStoredRecord(record);
  const {kept, ...file} = useDraftMedia(draft, media, next => change({media: next, fileId: null}));
  // Replies are found by another query.
  const {memory: replyMemory} = toDraft({...record, key: `${record.key}${SUBKEY_SEPARATOR}REPLY`});
  const comment = {
    ...kept,
    read: () => [kept.read(), replyingTo?.id],
    clear: () => {
      kept.clear();
      replyMemory.remove();
    },
  };
  return {
    text,
    replyingTo,
    setText: (next: string) => {
      change({text: next});
      if (next.trim()) return;
      // The same text, written again later, is a new comment.
      kept.memory.remove();
      replyMemory.remove();
    },
    ...file,
    kept: {comment, reply: {...comment, memory: replyMemory}},
  };
}
