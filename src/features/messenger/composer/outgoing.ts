import type {PickedMedia} from '@/shared/media';

import type {ChatMessage} from '../model/chatItem.types';
import {type ChatDraft, joinTexts, type OutgoingMessage, type SentMessage} from '../model/draft';

const NOTHING: OutgoingMessage = {text: null, attachment: null, memoUri: null, suggestion: null};

/** Recordings are sent separately. Text and attachments stay in the draft. */
export const toMemoMessage = (memoUri: string): OutgoingMessage => ({...NOTHING, memoUri});
export const toVideoMessage = (uri: string): OutgoingMessage => ({
  ...NOTHING,
  attachment: {uri, type: 'video', previewUrl: uri},
});

export const toOutgoingMessage = ({text, attachment, suggestion}: ChatDraft): OutgoingMessage => ({
  text,
  attachment,
  memoUri: null,
  suggestion,
});

/** Adds media to the draft. It is queued if there is already an attachment. */
export const withMedia = ({attachment, queuedMedia}: ChatDraft, media: PickedMedia): Partial<ChatDraft> =>
  attachment ? {queuedMedia: [...queuedMedia, media]} : {attachment: media};

export const withoutMedia = ({attachment, queuedMedia}: ChatDraft, media: PickedMedia): Partial<ChatDraft> =>
  attachment === media ? {attachment: null} : {queuedMedia: queuedMedia.filter(one => one !== media)};

/** Returns a failed message to the draft, in front of what was typed since. */
export function restoreToDraft(
  draft: ChatDraft,
  {text, attachment, memoUri, suggestion}: OutgoingMessage,
): Partial<ChatDraft> {
  const isRecording = text === null;
  const media =
    attachment && draft.attachment && !isRecording
      ? {attachment, queuedMedia: [draft.attachment, ...draft.queuedMedia]}
      : attachment && withMedia(draft, attachment);
  return {
    ...media,
    text: joinTexts(text, draft.text),
    memoUri: memoUri ?? draft.memoUri,
    suggestion: draft.suggestion ?? suggestion,
  };
}

/** Adds a copied suggestion. Replaces the previous one, but keeps text that the coach has typed. */
export function withSuggestion(
  {text, suggestion: earlier}: ChatDraft,
  {message, suggestion}: {message: string; suggestion: ChatDraft['suggestion']},
): Partial<ChatDraft> {
  const isTyped = text.trim() !== '' && !earlier?.options?.some(option => option?.message === text);
  return {text: isTyped ? joinTexts(text, message) : message, suggestion};
}

export const isSameMessage = (
  {body, attachments}: Pick<ChatMessage, 'body' | 'attachments'>,
  {text, fileId}: Pick<SentMessage, 'text' | 'fileId'>,
) =>
  (body ?? '').trim() === text.trim() &&
  (fileId ? Boolean(attachments?.some(({id}) => id === fileId)) : !attachments?.length);

/** Removes the parts of a draft or message that turn out to be delivered. Returns the same object if there are none. */
export function withoutDelivered<Fields extends OutgoingMessage>(
  fields: Fields,
  {text: delivered, fileUri}: SentMessage,
): Fields {
  const {text, attachment, memoUri} = fields;
  const isAtStart = delivered !== '' && text?.startsWith(`${delivered}\n`);
  const isText = delivered !== '' && text === delivered;
  const remaining = {
    text: isText ? '' : isAtStart ? text!.slice(delivered.length + 1) : text,
    attachment: attachment?.uri === fileUri ? null : attachment,
    memoUri: memoUri === fileUri ? null : memoUri,
  };
  const isSame = remaining.text === text && remaining.attachment === attachment && remaining.memoUri === memoUri;
  return isSame ? fields : {...fields, ...remaining};
}

export const isEmpty = ({text, attachment, memoUri}: OutgoingMessage) => !text?.trim() && !attachment && !memoUri;
