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
  /** Once it was sent: the ids of what stood there before. The app may have ended before the answer came. */
  known: z.array(z.string()).nullable().default(null),
  /** Of the uploaded picture or video. */
  fileId: z.string().nullable().default(null),
});

type Draft = z.infer<typeof draftSchema>;

const NOTHING: Draft = {text: '', media: null, replyingTo: null, known: null, fileId: null};

/** What is being written on a post's screen. It outlives the app's end: phones close an app while its camera is open. */
const draftRecord = ownRecord('GROUP_COMMENT', draftSchema, NOTHING, {keptFor: {days: 30}});

export type CommentDraft = ReturnType<typeof openCommentDraft>;

/** A notification of a comment opens a screen of its own above the post: each has its own draft. */
export function openCommentDraft(postId: string, commentId = '') {
  const record = draftRecord(`${postId} ${commentId}`);
  /** Once the screen has closed, the record is for its next visit. */
  let left: Draft | undefined;
  const read = () => left ?? record.read();
  const change = (changes: Partial<Draft>) => {
    if (left) left = {...left, ...changes};
    else record.change(draft => ({...draft, ...changes}));
  };
  return {
    record,
    read,
    change,
    clear: () => {
      if (left) left = NOTHING;
      else record.remove();
    },
    memory: {
      read: () => {
        const {known} = read();
        return known ? {sent: [], known} : undefined;
      },
      write: ({known}: {known: readonly string[]}) => change({known: [...known]}),
    },
    /** Another list will hold it. */
    answer: (replyingTo: AnsweredComment | null) => change({replyingTo, known: null}),
    close: () => {
      left = read();
      record.remove();
    },
    /** What was on its way when the screen closed, and has failed, waits for the next visit. */
    giveBack: () => {
      const next = record.read();
      if (left && !next.text && !next.media) record.write(left);
    },
  };
}

/** Shows a draft, and changes it. */
export function useCommentDraft({record, read, change, clear}: CommentDraft) {
  const [{text, media: keptMedia, replyingTo}] = useStoredRecord(record);
  // A browser's files go with the page: they can't be kept.
  const [media, setMedia] = useState(keptMedia);
  const changeMedia = (next: PickedMedia | null) => {
    setMedia(next);
    change({media: isLocalFile(next?.uri) ? next : null, fileId: null});
  };
  return {
    text,
    media,
    replyingTo,
    setText: (next: string) => change({text: next}),
    setMedia: changeMedia,
    /** For the save: what it sends, and what is wiped after it. */
    fields: {
      read: () => ({text: read().text, media}),
      clear: () => {
        changeMedia(null);
        clear();
      },
    },
  };
}
