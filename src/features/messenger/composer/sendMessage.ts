import type {ApolloClient} from '@apollo/client';

import {
  ChatInputSharedMessageSendDocument,
  ChatList_EventsDocument,
  type ChatList_EventsQuery,
} from '@/api/operations/messenger/ChatList.generated';
import {askServer} from '@/core/graphql/askServer';
import {deliver, newAttempt} from '@/shared/form';
import {uploadFile} from '@/shared/media';

import {
  addSentMessage,
  getChatMessages,
  getDefaultChatListQueryVariables,
  sendMessageUpdater,
} from '../conversation/chatEvents';
import type {DraftStore, Outgoing} from '../conversation/draft';
import {giveBack, isEmpty, isSameMessage, withoutArrived} from './outgoing';

/** More than a look at the server brings. */
const KNOWN_COUNT = 20;

/** The viewer's place in a conversation. It stays theirs, whatever the app shows by now. */
export interface Sender {
  client: ApolloClient;
  profileId: string;
  isCoach: boolean;
  draft: DraftStore;
}

const getOwnMessages =
  ({isCoach}: Sender) =>
  (data: ChatList_EventsQuery) =>
    getChatMessages(data)
      .filter(({isFromCoach}) => isFromCoach === isCoach)
      .slice(0, KNOWN_COUNT);

/** Looks whether the message has arrived whose answer was lost, and shows it. */
async function findUnsure(sender: Sender) {
  const {client, profileId, draft} = sender;
  const {unsure} = draft.read();
  if (!unsure) return null;
  const data = await askServer(client, ChatList_EventsDocument, getDefaultChatListQueryVariables(profileId));
  const message =
    data && getOwnMessages(sender)(data).find(one => !unsure.known.includes(one.id) && isSameMessage(one, unsure));
  if (!message || draft.read().unsure !== unsure) return null;
  addSentMessage(client.cache, profileId, message);
  return unsure;
}

/** Takes out of the fields what has arrived after all: it stood there as not sent. */
export async function settleUnsure(sender: Sender) {
  const {draft} = sender;
  if (!draft.read().unsure || draft.read().sending) return;
  const arrived = await findUnsure(sender).catch(() => null);
  // A press has come before: it looks for itself.
  if (!arrived || draft.read().sending) return;
  const left = withoutArrived(draft.read(), arrived, draft.read().uploaded?.uri);
  draft.change({...left, unsure: null, uploaded: null});
}

/** Sends the file of a message, unless it is the one that may have arrived: that one must stay recognisable. */
async function upload({client, draft}: Sender, {attachment, memoUri}: Outgoing) {
  const uri = memoUri ?? attachment?.uri;
  if (!uri) return null;
  const {uploaded, unsure} = draft.read();
  if (uploaded?.uri === uri && unsure?.fileId === uploaded.id) return uploaded;
  draft.change({isUploading: true});
  try {
    const {file, fileSecret} = await uploadFile(client, {
      file: {uri},
      fileType: memoUri ? 'audio' : (attachment?.type ?? 'image'),
      isPublic: false,
      name: attachment?.fileName,
    });
    return {uri, id: file.id, fileSecret};
  } finally {
    draft.change({isUploading: false});
  }
}

async function transmit(sender: Sender, outgoing: Outgoing) {
  const {client, profileId, draft} = sender;
  const arrived = await findUnsure(sender);
  const left = arrived ? withoutArrived(outgoing, arrived, draft.read().uploaded?.uri) : outgoing;
  if (arrived) draft.change({sending: left, unsure: null, uploaded: null});
  if (isEmpty(left)) return;

  const uploaded = await upload(sender, left);
  const attempt = newAttempt();
  const sent = {text: left.text ?? '', fileId: uploaded?.id ?? null};
  const send = () => {
    // Written down before: the app may end while the message is on its way.
    const known = [...attempt.known.values()].flatMap(ids => [...ids]);
    draft.change({unsure: {...sent, known}, uploaded});
    return client.mutate({
      mutation: ChatInputSharedMessageSendDocument,
      variables: {
        input: {
          body: left.text,
          profileId,
          attachmentSecret: uploaded?.fileSecret,
          chatAISuggestionId: left.suggestion?.id,
        },
      },
      update: sendMessageUpdater(profileId),
    });
  };
  try {
    const found = await deliver(client, attempt, send, {
      creates: {
        query: ChatList_EventsDocument,
        variables: getDefaultChatListQueryVariables(profileId),
        items: getOwnMessages(sender),
        sent,
        isSame: isSameMessage,
      },
    });
    if (found) addSentMessage(client.cache, profileId, found);
  } catch (error) {
    // A refusal is certain.
    if (!attempt.isUncertain) draft.change({unsure: null, uploaded: null});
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
    draft.change({sending: null, unsure: null, uploaded: null});
  } catch (error) {
    const left = draft.read().sending ?? outgoing;
    draft.change({...giveBack(draft.read(), left), sending: null});
    throw error;
  }
}
