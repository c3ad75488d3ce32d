import {type ApolloClient, CombinedGraphQLErrors} from '@apollo/client';

import {
  ChatInputSharedMessageSendDocument,
  ChatList_EventsDocument,
  type ChatList_EventsQuery,
} from '@/api/operations/messenger/ChatList.generated';
import {refetchActive} from '@/core/graphql/refetchActive';
import {createOnce, findCreated, type PendingCreateStore} from '@/shared/form';
import {discardIfMissing, uploadFile} from '@/shared/media';

import {
  addSentMessage,
  getChatEvents,
  getDefaultChatListQueryVariables,
  isMessage,
  sendMessageUpdater,
} from '../model/chatEvents';
import type {ChatEvent} from '../model/chatItem.types';
import type {DraftStore, OutgoingMessage, SentMessage} from '../model/draft';
import {isEmpty, isSameMessage, restoreToDraft, withoutDelivered, withoutMedia} from './outgoing';

/** Stays bound to the conversation, even after the user has left it. */
interface Sender {
  client: ApolloClient;
  profileId: string;
  isCoach: boolean;
  draft: DraftStore;
}

/** Number of recent events to search for a message whose response was lost. */
const SEARCHED_EVENTS = 50;

/** Tells `createOnce` and `findCreated` how to find a message whose response was lost. */
const getMessageSearch = ({profileId, isCoach}: Sender, memory: PendingCreateStore<SentMessage>) => ({
  query: ChatList_EventsDocument,
  variables: {...getDefaultChatListQueryVariables(profileId), first: SEARCHED_EVENTS},
  // Events after the first known one may be old ones that weren't loaded before.
  items: (data: ChatList_EventsQuery) => {
    const events = getChatEvents(data);
    const known = new Set(memory.read()?.known);
    const end = events.findIndex(({id}) => known.has(id));
    return end < 0 ? events : events.slice(0, end);
  },
  isSame: (event: ChatEvent, sent: SentMessage) =>
    isMessage(event) && Boolean(event.isFromCoach) === isCoach && isSameMessage(event, sent),
});

const addFoundMessage = ({client, profileId}: Sender, found: ChatEvent | undefined) => {
  if (!found || !isMessage(found)) return;
  addSentMessage(client.cache, profileId, found);
  // Newer events may have been missed along with the response.
  void refetchActive(client, [ChatList_EventsDocument]);
};

/** Finds messages in `fields` that have been delivered although their responses were lost. */
async function findDelivered(sender: Sender, fields: OutgoingMessage) {
  const delivered: SentMessage[] = [];
  for (const uri of new Set([null, fields.attachment?.uri ?? null, fields.memoUri])) {
    const memory = sender.draft.getMemory(uri);
    const {known = [], sent = []} = memory.read() ?? {};
    const inFields = sent.filter(one => withoutDelivered(fields, one) !== fields);
    if (inFields.length === 0) continue;
    const conversation = getMessageSearch(sender, memory);
    const found = await findCreated(sender.client, {known, sent: inFields}, conversation);
    if (!found) continue;
    addFoundMessage(sender, found);
    memory.remove?.();
    delivered.push(inFields.findLast(one => conversation.isSame(found, one))!);
  }
  return delivered;
}

/** Removes delivered messages from the draft. Throws if the delivery status can't be checked. */
export async function clearDelivered(sender: Sender) {
  const {draft} = sender;
  if (draft.read().sending) return;
  const delivered = await findDelivered(sender, draft.read());
  // A send has started meanwhile. It runs the same check.
  if (delivered.length === 0 || draft.read().sending) return;
  draft.change({...delivered.reduce(withoutDelivered, draft.read()), uploaded: null});
}

/** Removes files from the draft that the phone has deleted, and informs the user. */
export async function removeMissingFiles({read, change}: DraftStore) {
  const {attachment, queuedMedia, memoUri} = read();
  for (const media of [attachment, ...queuedMedia])
    if (media) await discardIfMissing(media, () => change(withoutMedia(read(), media)));
  if (memoUri) await discardIfMissing({uri: memoUri, type: 'audio'}, () => change({memoUri: null}));
}

async function upload({client, draft}: Sender, {attachment, memoUri}: OutgoingMessage) {
  const uri = memoUri ?? attachment?.uri;
  if (!uri) return null;
  const {uploaded} = draft.read();
  if (uploaded?.uri === uri) return uploaded;
  draft.change({isUploading: true});
  try {
    const {file, fileSecret} = await uploadFile(client, {
      file: {uri},
      fileType: memoUri ? 'audio' : (attachment?.type ?? 'image'),
      isPublic: false,
      name: attachment?.fileName,
    });
    draft.change({uploaded: {uri, id: file.id, fileSecret}});
    return draft.read().uploaded;
  } finally {
    draft.change({isUploading: false});
  }
}

async function uploadAndSend(sender: Sender, outgoing: OutgoingMessage) {
  const {client, profileId, draft} = sender;
  const remaining = (await findDelivered(sender, outgoing)).reduce(withoutDelivered, outgoing);
  if (remaining !== outgoing) draft.change({sending: remaining});
  if (isEmpty(remaining)) return;

  const file = await upload(sender, remaining);
  const attachmentSecret = file?.fileSecret;
  const chatAISuggestionId = remaining.suggestion?.id;
  const create = async ({text}: SentMessage) => {
    const {data} = await client.mutate({
      mutation: ChatInputSharedMessageSendDocument,
      variables: {input: {body: remaining.memoUri ? null : text, profileId, attachmentSecret, chatAISuggestionId}},
      update: sendMessageUpdater(profileId),
    });
    // It is unclear whether the message was saved. A `TypeError` counts as a lost response, so the conversation is
    // checked.
    if (!data?.messageSend?.message) throw new TypeError('The response has no message');
  };
  const memory = draft.getMemory(file?.uri ?? null);
  const sent = {text: remaining.text ?? '', fileUri: file?.uri ?? null, fileId: file?.id ?? null};
  try {
    addFoundMessage(sender, await createOnce(client, memory, {...getMessageSearch(sender, memory), create}, sent));
  } catch (error) {
    // The server may have rejected the file, so upload it again next time.
    if (CombinedGraphQLErrors.is(error)) draft.change({uploaded: null});
    throw error;
  }
}

/**
 * Sends one message, even if the user leaves the chat. The caller has moved it from the draft to `sending`. On failure
 * it is returned to the draft and the error is rethrown.
 */
export async function sendMessage(sender: Sender, outgoing: OutgoingMessage) {
  const {draft} = sender;
  try {
    await uploadAndSend(sender, outgoing);
    draft.change({sending: null, uploaded: null});
  } catch (error) {
    const remaining = draft.read().sending ?? outgoing;
    draft.change({...restoreToDraft(draft.read(), remaining), sending: null});
    throw error;
  }
}
