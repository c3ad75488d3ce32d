import {useSyncExternalStore} from 'react';
import {z} from 'zod';

import type {ChatAiAssistant_SuggestionsFragment} from '@/api/operations/messenger/ChatAiAssistant.generated';
import {loginCleanup} from '@/core/login/loginCleanup';
import {SUBKEY_SEPARATOR, userRecord} from '@/core/storage/userRecord';
import {type PendingCreateStore, toDraft} from '@/shared/form';
import {isLocalFile, type PickedMedia} from '@/shared/media';

export type ChatAISuggestion = NonNullable<ChatAiAssistant_SuggestionsFragment['chatAISuggestions']>[number];

/** What goes out with one press. */
export interface OutgoingMessage {
  /** Null beside a recording, which goes alone. */
  text: string | null;
  /** A photo or a video. */
  attachment: PickedMedia | null;
  /** A finished voice memo's local address. */
  memoUri: string | null;
  /** What the coach has copied into the text. */
  suggestion: ChatAISuggestion | null;
}

/** What went out with one press, as it is found again. */
export interface SentMessage {
  text: string;
  /** The file's local address. */
  fileUri: string | null;
  /** Its id on the server. */
  fileId: string | null;
}

export interface ChatDraft extends OutgoingMessage {
  text: string;
  /** There is room for one attachment: what else has come together moves up when that one goes. */
  queuedMedia: readonly PickedMedia[];
  /** Taken out of the fields above by the press, and given back to them if it fails: meanwhile one writes the next message. */
  sending: OutgoingMessage | null;
  /** Its file is still on the way. */
  isUploading: boolean;
  /** The last file that was uploaded: with another press it isn't sent again. */
  uploaded: {uri: string; id: string; fileSecret: string} | null;
}

/** It outlives the app's end: phones close an app while its camera is open. A browser's files go with the page. */
const draftRecord = userRecord(
  'CHAT_DRAFT',
  z.object({
    text: z.string(),
    media: z.array(z.custom<PickedMedia>(media => isLocalFile((media as PickedMedia | null)?.uri))),
    memoUri: z.string().nullable(),
  }),
  {text: '', media: [], memoUri: null},
  {expiresAfter: {days: 30}},
);

export const joinTexts = (...texts: (string | null | undefined)[]) => texts.filter(Boolean).join('\n');

type DraftListener = (draft: ChatDraft, before: ChatDraft) => void;

function createDraft(profileId: string) {
  const record = draftRecord(profileId);
  const listeners = new Set<DraftListener>();
  const {media, ...kept} = record.read();
  let draft: ChatDraft = {
    ...kept,
    attachment: media[0] ?? null,
    queuedMedia: media.slice(1),
    suggestion: null,
    sending: null,
    isUploading: false,
    uploaded: null,
  };
  /** Pending sends of messages with this file, or without one. */
  const getMemory = (fileUri: string | null): PendingCreateStore<SentMessage> =>
    toDraft({...record, key: record.key + SUBKEY_SEPARATOR + (fileUri ?? '')}).memory;
  const keep = ({sending, ...fields}: ChatDraft) => {
    const text = joinTexts(sending?.text, fields.text);
    const media = [sending?.attachment, fields.attachment, ...fields.queuedMedia].filter((one): one is PickedMedia =>
      isLocalFile(one?.uri),
    );
    const memo = fields.memoUri ?? sending?.memoUri;
    const memoUri = memo && isLocalFile(memo) ? memo : null;
    // The same text, written again later, is a new message.
    if (!text) getMemory(null).remove?.();
    if (text || media.length > 0 || memoUri) record.write({text, media, memoUri});
    else record.remove();
  };
  return {
    key: record.key,
    read: () => draft,
    getMemory,
    change: (changes: Partial<ChatDraft>) => {
      const before = draft;
      draft = {...draft, ...changes};
      const [next, ...queuedMedia] = draft.queuedMedia;
      if (next && !draft.attachment) draft = {...draft, attachment: next, queuedMedia};
      keep(draft);
      for (const listener of listeners) listener(draft, before);
    },
    onChange: (listener: DraftListener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

export type DraftStore = ReturnType<typeof createDraft>;

const drafts = new Map<string, DraftStore>();
loginCleanup.on('wipe', () => drafts.clear());

/**
 * What the signed-in person is about to send to a conversation, and what is on its way there: one for all the places that show
 * it, and there again when they come back.
 */
export function openDraft(profileId: string) {
  const {key} = draftRecord(profileId);
  const draft = drafts.get(key) ?? createDraft(profileId);
  drafts.set(key, draft);
  return draft;
}

/**
 * Shows a part of a draft: `const text = useDraft(profileId, draft => draft.text)`. It is changed by
 * `openDraft(profileId).change({text})`.
 */
export function useDraft<Part>(profileId: string, select: (draft: ChatDraft) => Part) {
  const {onChange, read} = openDraft(profileId);
  const readPart = () => select(read());
  return useSyncExternalStore(onChange, readPart, readPart);
}
