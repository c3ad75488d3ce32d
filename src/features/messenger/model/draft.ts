import {useSyncExternalStore} from 'react';
import {z} from 'zod';

import type {ChatAiAssistant_SuggestionsFragment} from '@/api/operations/messenger/ChatAiAssistant.generated';
import {loginCleanup} from '@/core/login/loginCleanup';
import {SUBKEY_SEPARATOR, userRecord} from '@/core/storage/userRecord';
import {type PendingCreateStore, toDraft} from '@/shared/form';
import {isLocalFile, type PickedMedia} from '@/shared/media';

export type ChatAISuggestion = NonNullable<ChatAiAssistant_SuggestionsFragment['chatAISuggestions']>[number];

/** One message. */
export interface OutgoingMessage {
  /** Null for recordings. */
  text: string | null;
  attachment: PickedMedia | null;
  /** Local URL of a voice memo. */
  memoUri: string | null;
  /** The AI suggestion that the coach has copied into the text. */
  suggestion: ChatAISuggestion | null;
}

/** A message that was sent. Used to find it on the server if the response was lost. */
export interface SentMessage {
  text: string;
  /** Local URL. */
  fileUri: string | null;
  /** Server id. */
  fileId: string | null;
}

export interface ChatDraft extends OutgoingMessage {
  text: string;
  /** A message can only have one attachment. The others move up once it is sent or removed. */
  queuedMedia: readonly PickedMedia[];
  /**
   * The message being sent. Moved here from the fields above, so that the user can write the next one, and back if
   * sending fails.
   */
  sending: OutgoingMessage | null;
  isUploading: boolean;
  /** The last uploaded file, so that a retry doesn't upload it again. */
  uploaded: {uri: string; id: string; fileSecret: string} | null;
}

/**
 * Persisted because Android may kill the app while its camera is open. Files picked in a browser can't be persisted.
 */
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
  const {media, ...storedFields} = record.read();
  let draft: ChatDraft = {
    ...storedFields,
    attachment: media[0] ?? null,
    queuedMedia: media.slice(1),
    suggestion: null,
    sending: null,
    isUploading: false,
    uploaded: null,
  };
  /** Pending sends of messages with this file, or without one. */
  const getMemory = (fileUri: string | null): PendingCreateStore<SentMessage> =>
    toDraft({...record, key: record.key + SUBKEY_SEPARATOR + (fileUri ?? '')}).pendingCreate;
  const persist = ({sending, ...fields}: ChatDraft) => {
    const text = joinTexts(sending?.text, fields.text);
    const media = [sending?.attachment, fields.attachment, ...fields.queuedMedia].filter((one): one is PickedMedia =>
      isLocalFile(one?.uri),
    );
    const memo = fields.memoUri ?? sending?.memoUri;
    const memoUri = memo && isLocalFile(memo) ? memo : null;
    // The same text entered again later is a new message.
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
      persist(draft);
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
 * Returns the draft of a conversation, including the message being sent. Shared by all components and restored after a
 * restart.
 */
export function openDraft(profileId: string) {
  const {key} = draftRecord(profileId);
  const draft = drafts.get(key) ?? createDraft(profileId);
  drafts.set(key, draft);
  return draft;
}

/**
 * Subscribes to part of a draft: `const text = useDraft(profileId, draft => draft.text)`. Use
 * `openDraft(profileId).change({text})` to change it.
 */
export function useDraft<Part>(profileId: string, select: (draft: ChatDraft) => Part) {
  const {onChange, read} = openDraft(profileId);
  const readPart = () => select(read());
  return useSyncExternalStore(onChange, readPart, readPart);
}
