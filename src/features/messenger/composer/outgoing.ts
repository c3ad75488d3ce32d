import type {PickedMedia} from '@/shared/media';

import type {ChatMessage} from '../model/chatItem.types';
import {type ChatDraft, joinTexts, type OutgoingMessage, type SentMessage} from '../model/draft';

const NOTHING: OutgoingMessage = {text: null, attachment: null, memoUri: null, suggestion: null};

/** Recordings go alone: whatever is typed or picked has a press of its own. */
export const asMemo = (memoUri: string): OutgoingMessage => ({...NOTHING, memoUri});
export const asVideo = (uri: string): OutgoingMessage => ({
  ...NOTHING,
  attachment: {uri, type: 'video', previewUrl: uri},
});

/** What the send button sends. */
export const takeFields = ({text, attachment, suggestion}: ChatDraft): OutgoingMessage => ({
  text,
  attachment,
  memoUri: null,
  suggestion,
});

/** The fields after something else was picked: what stands there keeps its place. */
export const withMedia = ({attachment, queuedMedia}: ChatDraft, media: PickedMedia): Partial<ChatDraft> =>
  attachment ? {queuedMedia: [...queuedMedia, media]} : {attachment: media};

/** The fields after a press on a preview's "Close". */
export const withoutMedia = ({attachment, queuedMedia}: ChatDraft, media: PickedMedia): Partial<ChatDraft> =>
  attachment === media ? {attachment: null} : {queuedMedia: queuedMedia.filter(one => one !== media)};

/** The fields once what was on its way has come back: its text stands before what was typed meanwhile. */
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

/** The fields after a coach has copied a suggestion. It replaces an earlier one, and nothing that was typed. */
export function withSuggestion(
  {text, suggestion: earlier}: ChatDraft,
  {message, suggestion}: {message: string; suggestion: ChatDraft['suggestion']},
): Partial<ChatDraft> {
  const isTyped = text.trim() !== '' && !earlier?.options?.some(option => option?.message === text);
  return {text: isTyped ? joinTexts(text, message) : message, suggestion};
}

/** Whether a message from the server is the one that was sent. */
export const isSameMessage = (
  {body, attachments}: Pick<ChatMessage, 'body' | 'attachments'>,
  {text, fileId}: Pick<SentMessage, 'text' | 'fileId'>,
) =>
  (body ?? '').trim() === text.trim() &&
  (fileId ? Boolean(attachments?.some(({id}) => id === fileId)) : !attachments?.length);

/**
 * What is left of the fields, or of what a press has taken from them, when an earlier message turns out to have arrived. The
 * same object if nothing of it was there.
 */
export function withoutDelivered<Fields extends OutgoingMessage>(
  fields: Fields,
  {text: arrived, fileUri}: SentMessage,
): Fields {
  const {text, attachment, memoUri} = fields;
  const isAtStart = arrived !== '' && text?.startsWith(`${arrived}\n`);
  const isText = arrived !== '' && text === arrived;
  const left = {
    text: isText ? '' : isAtStart ? text!.slice(arrived.length + 1) : text,
    attachment: attachment?.uri === fileUri ? null : attachment,
    memoUri: memoUri === fileUri ? null : memoUri,
  };
  const isSame = left.text === text && left.attachment === attachment && left.memoUri === memoUri;
  return isSame ? fields : {...fields, ...left};
}

export const isEmpty = ({text, attachment, memoUri}: OutgoingMessage) => !text?.trim() && !attachment && !memoUri;
