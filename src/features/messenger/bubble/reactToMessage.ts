import type {ApolloCache, ApolloClient} from '@apollo/client';
import {z} from 'zod';

import {UseReactOnMessage_MessageReactDocument} from '@/api/operations/messenger/ChatList.generated';
import {MessageReaction_MessageFragmentDoc} from '@/api/operations/messenger/ChatListItem.generated';
import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {storedRecord} from '@/core/storage/storedRecord';
import {i18n} from '@/i18n';
import {newAttempt, sendUnlessDone} from '@/shared/form';
import {Toast} from '@/ui';

import {fetchMessage} from '../model/chatEvents';

const reactedBefore = storedRecord('DID_REACT_BEFORE', z.boolean(), false);
/** Whoever knew how to react when the app started needs no hint. */
export const hasReactedBefore = reactedBefore.read();

/** By message: when this user last reacted, since the app started. */
const reactedAt = new Map<string, number>();
export const getReactedAt = (messageId: string) => reactedAt.get(messageId);

/** By message: the newest press. An earlier one that fails is nothing to tell. */
const lastPresses = new Map<string, string>();
let pressCount = 0;

interface Place {
  client: ApolloClient;
  /** Whose conversation it is. */
  profileId: string;
}

/** Shows a reaction at once, and sends it. The one that is there already, or null, takes it back. */
export async function reactToMessage({client, profileId}: Place, messageId: string, emoji: string | null) {
  const {cache} = client;
  const entry = {
    id: cache.identify({__typename: 'Message', id: messageId}),
    fragment: MessageReaction_MessageFragmentDoc,
  };
  const shown = cache.readFragment({...entry, optimistic: true})?.reaction ?? null;
  const reaction = emoji === shown ? null : emoji;
  const show = (target: ApolloCache) => void target.updateFragment(entry, message => message && {...message, reaction});

  reactedAt.set(messageId, Date.now());
  const press = `reaction ${++pressCount}`;
  lastPresses.set(messageId, press);
  // Not the mutation's own: this one stays while one looks whether it has arrived.
  cache.recordOptimisticTransaction(show, press);
  const send = () =>
    client.mutate({
      mutation: UseReactOnMessage_MessageReactDocument,
      variables: {input: {messageId, reaction}},
      context: {canRetry: true, queueKey: `reaction ${messageId}`},
    });
  const hasArrived = async () => {
    const message = await fetchMessage(client, profileId, messageId);
    return message !== undefined && (message.reaction ?? null) === reaction;
  };
  try {
    await sendUnlessDone(newAttempt(), send, hasArrived);
    show(cache);
    if (!hasReactedBefore) reactedBefore.write(true);
  } catch (error) {
    console.warn(error);
    if (lastPresses.get(messageId) !== press || hasLoginEnded(client)) return;
    Toast.show({title: i18n.t('common.error_occured', {ns: 'mobile'}), status: 'error'});
  } finally {
    cache.removeOptimistic(press);
  }
}
