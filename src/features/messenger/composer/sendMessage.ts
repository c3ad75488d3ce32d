import {type ApolloClient, CombinedGraphQLErrors} from '@apollo/client';

import {
  ChatInputSharedMessageSendDocument,
  ChatList_EventsDocument,
  type ChatList_EventsQuery,
  type ChatList_EventsQueryVariables,
} from '@/api/operations/messenger/ChatList.generated';
import {refetchShown} from '@/core/graphql/refetchShown';
import {type Creation, deliver, findInterrupted, newAttempt} from '@/shared/form';
import {uploadFile} from '@/shared/media';

import {
  addSentMessage,
  getChatEvents,
  getDefaultChatListQueryVariables,
  getNextPage,
  isMessage,
  sendMessageUpdater,
} from '../model/chatEvents';
import type {ChatEvent} from '../model/chatItem.types';
import type {DraftStore, Outgoing, SentMessage} from '../model/draft';
import {giveBack, isEmpty, isSameMessage, withoutArrived} from './outgoing';

/** The viewer's place in a conversation. It stays theirs, whatever the app shows by now. */
interface Sender {
  client: ApolloClient;
  profileId: string;
  isCoach: boolean;
  draft: DraftStore;
}

type MessageCreation = Creation<ChatList_EventsQuery, ChatList_EventsQueryVariables, ChatEvent, SentMessage>;

/** How a message is found again whose answer was lost. */
const getCreation = ({profileId, isCoach, draft}: Sender, sent: SentMessage): MessageCreation => ({
  query: ChatList_EventsDocument,
  variables: getDefaultChatListQueryVariables(profileId),
  items: getChatEvents,
  next: (_, data) => getNextPage(data),
  sent,
  isSame: event => isMessage(event) && Boolean(event.isFromCoach) === isCoach && isSameMessage(event, sent),
  memory: draft.getMemory(sent.fileUri),
});

const showFound = ({client, profileId}: Sender, found: ChatEvent | undefined) => {
  if (!found || !isMessage(found)) return;
  addSentMessage(client.cache, profileId, found);
  // Who has missed the answer may have missed what came after it.
  void refetchShown(client, [ChatList_EventsDocument]);
};

/** Looks which of the messages have arrived whose answers were lost, of those that stand in these fields as not sent. */
async function findArrived(sender: Sender, fields: Outgoing) {
  const arrived: SentMessage[] = [];
  for (const uri of new Set([null, fields.attachment?.uri ?? null, fields.memoUri])) {
    for (const sent of sender.draft.getMemory(uri).read()?.sent ?? []) {
      if (withoutArrived(fields, sent) === fields) continue;
      const found = await findInterrupted(sender.client, getCreation(sender, sent));
      showFound(sender, found);
      if (found) arrived.push(sent);
    }
  }
  return arrived;
}

/** Takes out of the fields what has arrived after all. Gives whether there was anything. */
export async function settleSent(sender: Sender) {
  const {draft} = sender;
  if (draft.read().sending) return false;
  const arrived = await findArrived(sender, draft.read()).catch(() => []);
  // A press has come before: it looks for itself.
  if (arrived.length === 0 || draft.read().sending) return false;
  draft.change({...arrived.reduce(withoutArrived, draft.read()), uploaded: null});
  return true;
}

async function upload({client, draft}: Sender, {attachment, memoUri}: Outgoing) {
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

async function transmit(sender: Sender, outgoing: Outgoing) {
  const {client, profileId, draft} = sender;
  const left = (await findArrived(sender, outgoing)).reduce(withoutArrived, outgoing);
  if (left !== outgoing) draft.change({sending: left});
  if (isEmpty(left)) return;

  const file = await upload(sender, left);
  const sent = {text: left.text ?? '', fileUri: file?.uri ?? null, fileId: file?.id ?? null};
  const input = {
    body: left.text,
    profileId,
    attachmentSecret: file?.fileSecret,
    chatAISuggestionId: left.suggestion?.id,
  };
  const send = () =>
    client.mutate({
      mutation: ChatInputSharedMessageSendDocument,
      variables: {input},
      update: sendMessageUpdater(profileId),
    });
  try {
    showFound(sender, await deliver(client, newAttempt(), send, {creates: getCreation(sender, sent)}));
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
export async function sendMessage(sender: Sender, outgoing: Outgoing) {
  const {draft} = sender;
  try {
    await transmit(sender, outgoing);
    draft.change({sending: null, uploaded: null});
  } catch (error) {
    const left = draft.read().sending ?? outgoing;
    draft.change({...giveBack(draft.read(), left), sending: null});
    throw error;
  }
}
