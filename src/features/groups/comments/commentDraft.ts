import {useState} from 'react';
import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';
import {useStoredRecord} from '@/core/storage/storedRecord';
import {isLocalFile, type PickedMedia} from '@/shared/media';

const answeredSchema = z.object({id: z.string(), name: z.string()});

/** The comment that is being answered, by its id and its author's name. */
export type AnsweredComment = z.infer<typeof answeredSchema>;

const draftSchema = z.object({
  text: z.string(),
  media: z.custom<PickedMedia>(media => isLocalFile((media as PickedMedia | null)?.uri)).nullable(),
  /** Null for a comment on the post. */
  replyingTo: answeredSchema.nullable(),
});

/** What is being written on a post's screen. It outlives the app's end: phones close an app while its camera is open. */
const draftRecord = ownRecord(
  'GROUP_COMMENT',
  draftSchema,
  {text: '', media: null, replyingTo: null},
  {keptFor: {days: 30}},
);

export type CommentDraft = ReturnType<typeof openCommentDraft>;

/** A notification of a comment opens a screen of its own above the post: each has its own draft. */
export function openCommentDraft(postId: string, commentId = '') {
  const record = draftRecord(`${postId} ${commentId}`);
  return {
    record,
    remove: record.remove,
    answer: (replyingTo: AnsweredComment | null) => record.change(draft => ({...draft, replyingTo})),
  };
}

/** Shows a draft, and changes it. */
export function useCommentDraft({record}: CommentDraft) {
  const [{text, media: keptMedia, replyingTo}] = useStoredRecord(record);
  // A browser's files go with the page: they can't be kept.
  const [media, setMedia] = useState(keptMedia);
  return {
    text,
    media,
    replyingTo,
    setText: (next: string) => record.change(draft => ({...draft, text: next})),
    setMedia: (next: PickedMedia | null) => {
      setMedia(next);
      record.change(draft => ({...draft, media: isLocalFile(next?.uri) ? next : null}));
    },
  };
}
