/*
 * Creates a group post with an optional attachment, replaces one that was already created, and
 * records a discarded one for later deletion. Saving runs through useSaveItem, which receives the
 * create and update steps together with the feed query and a comparison that recognises a sent
 * post among those on the server. The file ids that create stores in the draft feed both this
 * comparison and the record of a discarded post.
 */
import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {GroupPostCreateScreen_CreatePostDocument} from '@/api/operations/groups/GroupPost.generated';
import {useMobileTranslation} from '@/i18n';
import {type PendingCreate, type PersistedDraft, useSaveItem} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';

import {addPostToFeeds, getFeedVariables, GROUP_FEED_QUERY} from '../feed/feedLists';
import {cacheUploadDimensions, isOwnEntry} from '../writing/ownEntry';
import {deleteDiscardedPosts, deleteUncommented} from './deleteDiscardedPosts';
import {discardedPosts} from './discardedPosts';
import type {PostDraft} from './postDraft';

interface NewPost {
  body: string;
  media: PickedMedia | null;
}

interface PublishOptions {
  clientGroupId: string;
  draft: PostDraft;
  persistedDraft: PersistedDraft;
  close: () => void;
}

/** Uploads the attachment and creates the post. */
export function usePublishPost({clientGroupId, draft, persistedDraft, close}: PublishOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const replacedId = useRef<string>(undefined);
  const {upload, clearUploads} = useUploadOnce();

  const create = async ({body, media}: NewPost) => {
    // Otherwise a later retry could delete this post, if it equals the discarded one.
    if (!(await deleteDiscardedPosts(client))) throw new Error('A discarded post must be deleted first');
    const file = media && (await upload(media));
    // Stored before the mutation is sent, so the file id is known even if the response gets lost.
    // isSame and discard look it up by the local uri.
    if (file) draft.saveFileId(media.uri, file.file.id);
    return client.mutate({
      mutation: GroupPostCreateScreen_CreatePostDocument,
      variables: {input: {clientGroupId, body, attachmentSecrets: file ? [file.fileSecret] : undefined}},
      update: (cache, {data}) => {
        const post = data?.clientGroupPostCreate?.post;
        if (!post) return;
        cacheUploadDimensions(media, post.data);
        addPostToFeeds(cache, clientGroupId, post);
      },
    });
  };

  const {isSaving, save} = useSaveItem({
    module: 'GroupPostCreateScreen',
    failureTitle: t('unknown_error'),
    changes: [],
    draft: persistedDraft,
    close,
    create,
    // Posts can't be edited, only replaced.
    update: async (id, post) => {
      // Stops before create when the old post wasn't deleted; otherwise the group would show both
      // versions.
      if (!(await deleteUncommented(client, clientGroupId, id))) return undefined;
      replacedId.current = id;
      // The earlier upload belonged to the replaced post, so create has to upload the media again.
      clearUploads();
      return create(post);
    },
    query: GROUP_FEED_QUERY,
    variables: getFeedVariables(clientGroupId),
    items: ({clientGroup}) => clientGroup?.posts,
    isSame: ({data}, {body, media}) => isOwnEntry(data, body, draft.getFileId(media?.uri)),
    onSaved: (_, found) => {
      // The replaced post is skipped here, so that it doesn't return to the feeds.
      if (found && found.id !== replacedId.current) addPostToFeeds(client.cache, clientGroupId, found);
    },
  });

  return {
    isPublishing: isSaving,
    publish: save,
    /** Also removes the post from the server if an earlier attempt saved it but lost the response. */
    discard: () => {
      const pending: PendingCreate<NewPost> | null = persistedDraft.pendingCreate.read();
      if (pending) {
        // Turns each attempt into the form that isOwnEntry compares. Text without media becomes
        // {body, fileId: null}.
        const sent = pending.sent.map(({body, media}) => ({body, fileId: draft.getFileId(media?.uri)}));
        discardedPosts().change(posts => [...posts, {clientGroupId, sent, known: [...pending.known]}]);
      }
      persistedDraft.clear();
      // Not awaited, so discarding doesn't wait for the network. What stays in the record is tried
      // again by useDeleteDiscardedPosts.
      void deleteDiscardedPosts(client);
    },
  };
}
