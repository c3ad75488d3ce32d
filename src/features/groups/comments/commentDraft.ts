import {z} from 'zod';

import {useStoredRecord} from '@/core/storage/storedRecord';
import {SUBKEY_SEPARATOR, userRecord} from '@/core/storage/userRecord';
import {type PersistedDraft, toDraft} from '@/shared/form';

import {draftMediaSchema, useDraftMedia} from '../writing/draftMedia';

const replyTargetSchema = z.object({id: z.string(), name: z.string()});

/** The comment being replied to. `name` is its author. */
export type ReplyTarget = z.infer<typeof replyTargetSchema>;

const draftSchema = z.object({
  text: z.string(),
  media: draftMediaSchema,
  /** Null for a new comment on the post. */
  replyingTo: replyTargetSchema.nullable(),
  /** Server id of the uploaded file. */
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
 * The draft of a post's screen, kept until it is sent. A notification can open a single comment on top of its post, so
 * each has its own draft.
 */
export function openCommentDraft(postId: string, commentId = '') {
  const record = draftRecord(`${postId} ${commentId}`);
  const change = (changes: Partial<Draft>) => void record.change(draft => ({...draft, ...changes}));
  return {
    record,
    change,
    replyTo: (replyingTo: ReplyTarget | null) => change({replyingTo}),
    /** Discards an empty draft, including the comment it replies to. */
    discardIfEmpty: () => {
      const {text, media} = record.read();
      if (!text.trim() && !media) record.remove();
    },
  };
}

export function useCommentDraft(draft: CommentDraft) {
  const {record, change} = draft;
  const [{text, media, replyingTo}] = useStoredRecord(record);
  const {persistedDraft, ...file} = useDraftMedia(draft, media, next => change({media: next, fileId: null}));
  // Replies are searched with a different query, so they need their own pending record.
  const {pendingCreate: pendingReply} = toDraft({...record, key: `${record.key}${SUBKEY_SEPARATOR}REPLY`});
  const comment = {
    ...persistedDraft,
    read: () => [persistedDraft.read(), replyingTo?.id],
    clear: () => {
      persistedDraft.clear();
      pendingReply.remove();
    },
  };
  return {
    text,
    replyingTo,
    setText: (next: string) => {
      change({text: next});
      if (next.trim()) return;
      // The same text entered again later is a new comment.
      persistedDraft.pendingCreate.remove();
      pendingReply.remove();
    },
    ...file,
    persistedDraft: {comment, reply: {...comment, pendingCreate: pendingReply} satisfies PersistedDraft},
  };
}
