import {type ApolloClient, CombinedGraphQLErrors} from '@apollo/client';

import {
  ChatInputSharedMessageSendDocument,
  ChatList_EventsDocument,
  type ChatList_EventsQuery,
} from '@/api/operations/messenger/ChatList.generated';
import {refetchActive} from '@/core/graphql/refetchActive';
import {createOnce, findCreated, type PendingCreateStore} from '@/shared/form';
import {dropIfLost, uploadFile} from '@/shared/media';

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

/** The viewer's place in a conversation. It stays theirs, whatever the app shows by now. */
interface Sender {
  client: ApolloClient;
  profileId: string;
  isCoach: boolean;
  draft: DraftStore;
}

/** As many events as may come between a lost answer and the look for it. */
const LOOKED_THROUGH = 50;

/** How a message is found whose answer was lost. */
const inConversation = ({profileId, isCoach}: Sender, memory: PendingCreateStore<SentMessage>) => ({
  query: ChatList_EventsDocument,
  variables: {...getDefaultChatListQueryVariables(profileId), first: LOOKED_THROUGH},
  // Behind the first one that was known there may be others that weren't loaded.
  items: (data: ChatList_EventsQuery) => {
    const events = getChatEvents(data);
    const known = new Set(memory.read()?.known);
    const end = events.findIndex(({id}) => known.has(id));
    return end < 0 ? events : events.slice(0, end);
  },
  isSame: (event: ChatEvent, sent: SentMessage) =>
    isMessage(event) && Boolean(event.isFromCoach) === isCoach && isSameMessage(event, sent),
});

const showFound = ({client, profileId}: Sender, found: ChatEvent | undefined) => {
  if (!found || !isMessage(found)) return;
  addSentMessage(client.cache, profileId, found);
  // Who has missed the answer may have missed what came after it.
  void refetchActive(client, [ChatList_EventsDocument]);
};

/** Looks which of the messages have arrived whose answers were lost, of those that stand in these fields as not sent. */
async function findArrived(sender: Sender, fields: OutgoingMessage) {
  const arrived: SentMessage[] = [];
  for (const uri of new Set([null, fields.attachment?.uri ?? null, fields.memoUri])) {
    const memory = sender.draft.getMemory(uri);
    const {known = [], sent = []} = memory.read() ?? {};
    const inFields = sent.filter(one => withoutDelivered(fields, one) !== fields);
    if (inFields.length === 0) continue;
    const conversation = inConversation(sender, memory);
    const found = await findCreated(sender.client, {known, sent: inFields}, conversation);
    if (!found) continue;
    showFound(sender, found);
    memory.remove?.();
    arrived.push(inFields.findLast(one => conversation.isSame(found, one))!);
  }
  return arrived;
}

/** Takes out of the fields what has arrived after all. Fails where nobody can tell. */
export async function clearDelivered(sender: Sender) {
  const {draft} = sender;
  if (draft.read().sending) return;
  const arrived = await findArrived(sender, draft.read());
  // A press has come before: it looks for itself.
  if (arrived.length === 0 || draft.read().sending) return;
  draft.change({...arrived.reduce(withoutDelivered, draft.read()), uploaded: null});
}

/** Takes out of the fields the files that the phone has cleared away meanwhile, and says so. */
export async function removeMissingFiles({read, change}: DraftStore) {
  const {attachment, queuedMedia, memoUri} = read();
  for (const media of [attachment, ...queuedMedia])
    if (media) await dropIfLost(media, () => change(withoutMedia(read(), media)));
  if (memoUri) await dropIfLost({uri: memoUri, type: 'audio'}, () => change({memoUri: null}));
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

async function transmit(sender: Sender, outgoing: OutgoingMessage) {
  const {client, profileId, draft} = sender;
  const left = (await findArrived(sender, outgoing)).reduce(withoutDelivered, outgoing);
  if (left !== outgoing) draft.change({sending: left});
  if (isEmpty(left)) return;

  const file = await upload(sender, left);
  const attachmentSecret = file?.fileSecret;
  const chatAISuggestionId = left.suggestion?.id;
  const create = async ({text}: SentMessage) => {
    const {data} = await client.mutate({
      mutation: ChatInputSharedMessageSendDocument,
      variables: {input: {body: left.memoUri ? null : text, profileId, attachmentSecret, chatAISuggestionId}},
      update: sendMessageUpdater(profileId),
    });
    // Stored or not? A `TypeError` counts as a lost response, so the conversation is checked.
    if (!data?.messageSend?.message) throw new TypeError('The response has no message');
  };
  const memory = draft.getMemory(file?.uri ?? null);
  const sent = {text: left.text ?? '', fileUri: file?.uri ?? null, fileId: file?.id ?? null};
  try {
    showFound(sender, await createOnce(client, memory, {...inConversation(sender, memory), create}, sent));
  } catch (error) {
    // It may be the file that the server has refused.
    if (CombinedGraphQLErrors.is(error)) draft.change({uploaded: null});
    throw error;
  }
}

/**
 * Sends one message, wherever the user is by then. The caller has taken it out of the fields, into `sending`; when it fails it
 * is there again, and so is the error.
 */
export async function sendMessage(sender: Sender, outgoing: OutgoingMessage) {
  const {draft} = sender;
  try {
    await transmit(sender, outgoing);
    draft.change({sending: null, uploaded: null});
  } catch (error) {
    const left = draft.read().sending ?? outgoing;
    draft.change({...restoreToDraft(draft.read(), left), sending: null});
    throw error;
  }
}
