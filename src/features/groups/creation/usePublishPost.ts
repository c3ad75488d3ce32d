import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import type {
  GroupFeedScreen_ListPostsQuery as PostsQuery,
  GroupFeedScreen_ListPostsQueryVariables as PostsVariables,
} from '@/api/operations/groups/GroupFeed.generated';
import {GroupPostCreateScreen_CreatePostDocument} from '@/api/operations/groups/GroupPost.generated';
import {GroupPostScreen_Delete_PostDocument} from '@/api/operations/groups/GroupPostActions.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {findCreated, type ItemCreation, type PersistedDraft, useSaveItem} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';

import {getPostVariables, GROUP_POST_DETAILS_QUERY} from '../comments/commentLists';
import {
  addPostToFeeds,
  type FeedPost,
  getFeedVariables,
  GROUP_FEED_QUERY,
  removePostFromFeeds,
} from '../feed/feedLists';
import {cacheUploadDimensions, isOwnEntry} from '../writing/ownEntry';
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
  /** Keeps the post if it has comments, as they would be deleted too. Returns whether it was removed. */
  const removeUncommented = async (id: string) => {
    const {clientGroupPost} = await queryUncached(client, GROUP_POST_DETAILS_QUERY, getPostVariables(id));
    if (clientGroupPost?.commentsCount !== 0) return false;
    await client.mutate({
      mutation: GroupPostScreen_Delete_PostDocument,
      variables: {id},
      // The feed may have loaded it meanwhile.
      update: cache => removePostFromFeeds(cache, clientGroupId, id),
    });
    return true;
  };

  const create = async ({body, media}: NewPost) => {
    const file = media && (await upload(media));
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

  const newPost: ItemCreation<NewPost, PostsQuery, PostsVariables, FeedPost> = {
    create,
    // Posts can't be edited, only replaced.
    update: async (id, post) => {
      if (!(await removeUncommented(id))) return undefined;
      replacedId.current = id;
      clearUploads();
      return create(post);
    },
    query: GROUP_FEED_QUERY,
    variables: getFeedVariables(clientGroupId),
    items: ({clientGroup}) => clientGroup?.posts,
    isSame: ({data}, {body, media}) => isOwnEntry(data, body, draft.getFileId(media?.uri)),
  };
  const {isSaving, save} = useSaveItem({
    module: 'GroupPostCreateScreen',
    failureTitle: t('unknown_error'),
    changes: [],
    draft: persistedDraft,
    close,
    ...newPost,
    onSaved: (_, found) => {
      if (found && found.id !== replacedId.current) addPostToFeeds(client.cache, clientGroupId, found);
    },
  });

  return {
    isPublishing: isSaving,
    publish: save,
    /** Also removes the post from the server if an earlier attempt saved it but lost the response. */
    discard: async () => {
      const sending = persistedDraft.pendingCreate.read();
      draft.discard();
      // Otherwise the next post would replace this one.
      persistedDraft.pendingCreate.remove();
      try {
        const found = sending && (await findCreated(client, sending, newPost));
        if (found) await removeUncommented(found.id);
      } catch (error) {
        console.warn(error);
      }
    },
  };
}
