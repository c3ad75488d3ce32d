import type {ApolloClient} from '@apollo/client';
import {z} from 'zod';

import {UseReactOnMessage_MessageReactDocument} from '@/api/operations/messenger/ChatList.generated';
import {MessageReaction_MessageFragmentDoc} from '@/api/operations/messenger/ChatListItem.generated';
import {storedRecord} from '@/core/storage/storedRecord';
import {i18n} from '@/i18n';
import {Toast} from '@/ui';

type Reaction = string | null;

const reactedBefore = storedRecord('DID_REACT_BEFORE', z.boolean(), false);
/** Whoever knew how to react when the app started needs no hint. */
export const knowsReactions = reactedBefore.read();

/** By message: when this user last reacted, since the app started. */
const reactedAt = new Map<string, number>();
export const getReactedAt = (messageId: string) => reactedAt.get(messageId);

/** What is still on its way: the reaction that the server has, and the one that is wanted by now. */
const underWay = new Map<string, {stored: Reaction; wanted: Reaction}>();

/**
 * Shows a reaction at once, and sends it. The one that is there already, or null, takes it back. One request for a message
 * after another, so that the last press counts, whichever answer is slow or fails.
 */
export async function reactToMessage(client: ApolloClient, messageId: string, emoji: Reaction) {
  const entry = {
    id: client.cache.identify({__typename: 'Message', id: messageId}),
    fragment: MessageReaction_MessageFragmentDoc,
  };
  const read = () => client.cache.readFragment(entry)?.reaction ?? null;
  const show = (reaction: Reaction) => client.cache.updateFragment(entry, message => message && {...message, reaction});

  reactedAt.set(messageId, Date.now());
  const shown = read();
  const wanted = emoji === shown ? null : emoji;
  show(wanted);

  const earlier = underWay.get(messageId);
  if (earlier) {
    earlier.wanted = wanted;
    return;
  }
  const change = {stored: shown, wanted};
  underWay.set(messageId, change);
  while (change.wanted !== change.stored) {
    const sent = change.wanted;
    try {
      await client.mutate({
        mutation: UseReactOnMessage_MessageReactDocument,
        variables: {input: {messageId, reaction: sent}},
        context: {isRepeatable: true},
      });
      change.stored = sent;
      if (!knowsReactions) reactedBefore.write(true);
    } catch (error) {
      console.warn(error);
      // A newer one is sent next, and stands or falls by itself.
      if (change.wanted !== sent) continue;
      change.wanted = change.stored;
      Toast.show({title: i18n.t('common.error_occured', {ns: 'mobile'}), status: 'error'});
    }
    // An answer that was asked for before may have brought the earlier one back.
    show(change.wanted);
  }
  underWay.delete(messageId);
}
