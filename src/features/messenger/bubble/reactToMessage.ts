import type {ApolloCache, ApolloClient} from '@apollo/client';
import {z} from 'zod';

import {UseReactOnMessage_MessageReactDocument} from '@/api/operations/messenger/ChatList.generated';
import {MessageReaction_MessageFragmentDoc} from '@/api/operations/messenger/ChatListItem.generated';
import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {storedRecord} from '@/core/storage/storedRecord';
import {i18n} from '@/i18n';
import {createAttempt, sendUnlessDone} from '@/shared/form';
import {Toast} from '@/ui';

import {fetchMessage} from '../model/chatEvents';

const reactedBefore = storedRecord('DID_REACT_BEFORE', z.boolean(), false);
/** Read once at startup, to hide the hint from users who have reacted before. */
export const hasReactedBefore = reactedBefore.read();

/** By message id: when the user last reacted, since the app started. */
const reactedAt = new Map<string, number>();
export const getReactedAt = (messageId: string) => reactedAt.get(messageId);

/** Latest reaction per message. Errors of superseded requests are ignored. */
const latestRequests = new Map<string, string>();
let requestCount = 0;

interface ReactionTarget {
  client: ApolloClient;
  /** The conversation's client. */
  profileId: string;
}

/** Updates the reaction optimistically. Passing null or the current emoji removes it. */
export async function reactToMessage({client, profileId}: ReactionTarget, messageId: string, emoji: string | null) {
  const {cache} = client;
  const entry = {
    id: cache.identify({__typename: 'Message', id: messageId}),
    fragment: MessageReaction_MessageFragmentDoc,
  };
  const shown = cache.readFragment({...entry, optimistic: true})?.reaction ?? null;
  const reaction = emoji === shown ? null : emoji;
  const writeReaction = (target: ApolloCache) =>
    void target.updateFragment(entry, message => message && {...message, reaction});

  reactedAt.set(messageId, Date.now());
  const requestId = `reaction ${++requestCount}`;
  latestRequests.set(messageId, requestId);
  // Not `optimisticResponse`: the reaction must stay visible while checking whether a failed request was applied.
  cache.recordOptimisticTransaction(writeReaction, requestId);
  const send = () =>
    client.mutate({
      mutation: UseReactOnMessage_MessageReactDocument,
      variables: {input: {messageId, reaction}},
      context: {canRetry: true, queueKey: `reaction ${messageId}`},
    });
  const isApplied = async () => {
    const message = await fetchMessage(client, profileId, messageId);
    return message !== undefined && (message.reaction ?? null) === reaction;
  };
  try {
    await sendUnlessDone(createAttempt(), send, isApplied);
    writeReaction(cache);
    if (!hasReactedBefore) reactedBefore.write(true);
  } catch (error) {
    console.warn(error);
    if (latestRequests.get(messageId) !== requestId || hasLoginEnded(client)) return;
    Toast.show({title: i18n.t('common.error_occured', {ns: 'mobile'}), status: 'error'});
  } finally {
    cache.removeOptimistic(requestId);
  }
}
