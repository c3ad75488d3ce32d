import {type ApolloClient, CombinedGraphQLErrors, type Reference, type StoreObject} from '@apollo/client';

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
import {fieldsWithoutArrived, giveBack, isEmpty, isSameMessage, withoutArrived} from './outgoing';

/** More than a look at the server brings. */
const KNOWN_COUNT = 30;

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
    getChatMessages(data).filter(({isFromCoach}) => isFromCoach === isCoach);

/** What the phone knows of the newest end, if anything. To read the query takes seconds in a chat of thousands. */
function readKnownIds({client: {cache}, profileId}: Sender) {
  let known: string[] | undefined;
  cache.modify({
    id: cache.identify({__typename: 'Client', id: profileId}),
    fields: {
      events(events: StoreObject | Reference, {readField, storeFieldName}) {
        const edges = readField<readonly StoreObject[]>('edges', events);
        if (edges && !storeFieldName.includes('attachmentFileKind'))
          known = edges.slice(0, KNOWN_COUNT).map(({node}) => readField<string>('id', node as Reference) ?? '');
        return events;
      },
    },
  });
  return known;
}

const loadMessages = async (sender: Sender) => {
  const {client, profileId} = sender;
  const data = await askServer(client, ChatList_EventsDocument, getDefaultChatListQueryVariables(profileId));
  return data ? getOwnMessages(sender)(data) : [];
};

/** Looks whether the message has arrived whose answer was lost, and shows it. */
async function findUnsure(sender: Sender) {
  const {client, profileId, draft} = sender;
  const {unsure} = draft.read();
  if (!unsure) return null;
  const message = (await loadMessages(sender)).find(one => isSameMessage(one, unsure));
  if (!message || draft.read().unsure !== unsure) return null;
  addSentMessage(client.cache, profileId, message);
  return unsure;
}

/** Takes out of the fields what has arrived after all: it stood there as not sent. Gives whether that was so. */
export async function settleUnsure(sender: Sender) {
  const {draft} = sender;
  if (!draft.read().unsure || draft.read().sending) return false;
  const arrived = await findUnsure(sender).catch(() => null);
  // A press has come before: it looks for itself.
  if (!arrived || draft.read().sending) return false;
  draft.change({...fieldsWithoutArrived(draft.read(), arrived), unsure: null, uploaded: null});
  return true;
}

/** Sends the file of a message, unless it is the one that may have arrived: that one must stay recognisable. */
async function upload({client, draft}: Sender, {attachment, memoUri}: Outgoing) {
  const uri = memoUri ?? attachment?.uri;
  if (!uri) return null;
  const {uploaded, unsure} = draft.read();
  if (uploaded && unsure?.fileUri === uri && unsure.fileId === uploaded.id) return uploaded;
  draft.change({isUploading: true});
  try {
    const {file, fileSecret} = await uploadFile(client, {
      file: {uri},
      fileType: memoUri ? 'audio' : (attachment?.type ?? 'image'),
      isPublic: false,
      name: attachment?.fileName,
    });
    return {id: file.id, fileSecret};
  } finally {
    draft.change({isUploading: false});
  }
}

async function transmit(sender: Sender, outgoing: Outgoing) {
  const {client, profileId, draft} = sender;
  const arrived = await findUnsure(sender);
  const left = arrived ? withoutArrived(outgoing, arrived) : outgoing;
  if (arrived) {
    const isStillInFields = left === outgoing;
    const fields = isStillInFields && fieldsWithoutArrived(draft.read(), arrived);
    draft.change({...fields, sending: left, unsure: null, uploaded: null});
  }
  if (isEmpty(left)) return;

  const uploaded = await upload(sender, left);
  const known = readKnownIds(sender) ?? (await loadMessages(sender)).map(({id}) => id);
  const sent = {
    text: left.text ?? '',
    fileId: uploaded?.id ?? null,
    fileUri: left.memoUri ?? left.attachment?.uri ?? null,
    known,
  };
  // Written down before: the app may end while the message is on its way.
  draft.change({unsure: sent, uploaded});
  const send = () =>
    client.mutate({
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
  try {
    const found = await deliver(client, newAttempt(), send, {
      creates: {
        query: ChatList_EventsDocument,
        variables: getDefaultChatListQueryVariables(profileId),
        items: getOwnMessages(sender),
        sent,
        isSame: isSameMessage,
        isUnique: true, // by what was known before
      },
    });
    if (found) addSentMessage(client.cache, profileId, found);
  } catch (error) {
    // A refusal is certain.
    if (CombinedGraphQLErrors.is(error)) draft.change({unsure: null, uploaded: null});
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
