/*
 * Pins and unpins posts on the server, then writes the change to the Apollo cache so that mounted
 * queries show it. `pin` first loads the current pin and asks before replacing it, while `unpin`
 * sends its mutation directly. Each mutation goes through `save` together with a check that
 * compares the pinned post on the server with the intended result. The cache is written only in
 * `onSaved`, so a failed attempt leaves the displayed state alone.
 */
import type {ApolloCache, Reference} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import {
  UsePinPost_PinnedPostDocument,
  UsePinPost_PinPostDocument,
  UsePinPost_UnpinPostDocument,
} from '@/api/operations/groups/GroupPostActions.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {useSave} from '@/shared/form';
import {Toast} from '@/ui';

/** Pins and unpins posts. Both functions show the result and never throw. */
export function usePostPin(clientGroupId: string) {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const {showConfirmationDialog} = useConfirmationDialog();
  const {save} = useSave({module: 'usePostPin', failureTitle: t('common.unknown_error')});

  const loadPinnedId = async () => {
    const response = await queryUncached(client, UsePinPost_PinnedPostDocument, {clientGroupId});
    // A missing group is an error, while a group without a pin gives null. Treating both as null
    // would let `pin` go ahead without asking.
    if (!response?.clientGroup) throw new Error('The response has no pinned post');
    return response.clientGroup.pinnedPost?.id ?? null;
  };

  const pinNow = async (postId: string, replacedId: string | null) => {
    await save(() => client.mutate({mutation: UsePinPost_PinPostDocument, variables: {input: {id: postId}}}), {
      // Lets a mutation whose response was lost still count as saved, if the server now reports
      // this post as pinned.
      isApplied: async () => (await loadPinnedId()) === postId,
      onSaved: () => {
        writePinnedPost(client.cache, clientGroupId, {pinnedId: postId, replacedId});
        Toast.show({status: 'info', title: t('groups.post_pinned')});
      },
    });
  };
  const pin = async (postId: string) => {
    let pinnedId: string | null = null;
    // The result of `save` serves only as a success flag here, so the callback passes the ID out
    // through `pinnedId`.
    const loadCurrentPin = async () => {
      pinnedId = await loadPinnedId();
    };
    // Stop if the current pin is unknown, or an existing one could be replaced without
    // confirmation.
    if (!(await save(loadCurrentPin, {retryAfterLeave: false}))) return;
    if (!pinnedId) return pinNow(postId, null);
    showConfirmationDialog({
      headerText: t('groups.replace_existing_pinned_post'),
      bodyText: t('groups.replace_existing_pinned_post_body'),
      onConfirm: () => void pinNow(postId, pinnedId),
    });
  };
  const unpin = async (postId: string) => {
    await save(() => client.mutate({mutation: UsePinPost_UnpinPostDocument, variables: {input: {id: postId}}}), {
      // No pin at all and a pin on another post both count as success, because this post is then
      // no longer pinned.
      isApplied: async () => (await loadPinnedId()) !== postId,
      onSaved: () => {
        writePinnedPost(client.cache, clientGroupId, {pinnedId: null, replacedId: postId});
        Toast.show({status: 'info', title: t('groups.post_unpinned')});
      },
    });
  };
  return {pin, unpin};
}

/**
 * Pinning 'b' over 'a' gives `pinnedId` 'b' and `replacedId` 'a'. Unpinning 'b' gives null and
 * 'b'.
 */
interface Pinned {
  pinnedId: string | null;
  /** The post that was pinned before. */
  replacedId: string | null;
}

function writePinnedPost(cache: ApolloCache, clientGroupId: string, {pinnedId, replacedId}: Pinned) {
  const identify = (id: string) => cache.identify({__typename: 'ClientGroupPost', id});
  // The group has to hold a reference, not a bare ID, so that queries can follow it to the
  // normalized post.
  cache.modify<{pinnedPost: Reference | null}>({
    id: cache.identify({__typename: 'ClientGroup', id: clientGroupId}),
    fields: {pinnedPost: (_, {toReference}) => (pinnedId ? toReference(identify(pinnedId)!)! : null)},
  });
  const setPinnedAt = (id: string, change: (known: string | null) => string | null) =>
    cache.modify<{pinnedAt: string | null}>({id: identify(id), fields: {pinnedAt: change}});
  // Pinning the post that is already pinned gives two equal IDs. Clearing it here would lose its
  // known time, and the step below would then set the current one.
  if (replacedId && replacedId !== pinnedId) setPinnedAt(replacedId, () => null);
  // Set `pinnedAt` in case the response was lost.
  if (pinnedId) setPinnedAt(pinnedId, known => known ?? new Date().toISOString());
}
