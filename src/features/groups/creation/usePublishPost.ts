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

interface WrittenPost {
  body: string;
  media: PickedMedia | null;
}

interface PublishOptions {
  clientGroupId: string;
  draft: PostDraft;
  kept: PersistedDraft;
  close: () => void;
}

/** Uploads a post's picture, video or sound, once, and puts the post into the group. */
export function usePublishPost({clientGroupId, draft, kept, close}: PublishOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const replacedId = useRef<string>(undefined);
  const {upload, forget} = useUploadOnce();
  /** Keeps a post that has comments: they would be deleted with it. Resolves to whether it was removed. */
  const removeUncommented = async (id: string) => {
    const {clientGroupPost} = await queryUncached(client, GROUP_POST_DETAILS_QUERY, getPostVariables(id));
    if (clientGroupPost?.commentsCount !== 0) return false;
    await client.mutate({
      mutation: GroupPostScreen_Delete_PostDocument,
      variables: {id},
      // The feed may have loaded it in the meantime.
      update: cache => removePostFromFeeds(cache, clientGroupId, id),
    });
    return true;
  };

  const create = async ({body, media}: WrittenPost) => {
    const file = media && (await upload(media));
    if (file) draft.noteFile(media.uri, file.file.id);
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

  const newPost: ItemCreation<WrittenPost, PostsQuery, PostsVariables, FeedPost> = {
    create,
    // A post can't be edited, only replaced.
    update: async (id, post) => {
      if (!(await removeUncommented(id))) return undefined;
      replacedId.current = id;
      forget();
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
    draft: kept,
    close,
    ...newPost,
    onSaved: (_, found) => {
      if (found && found.id !== replacedId.current) addPostToFeeds(client.cache, clientGroupId, found);
    },
  });

  return {
    isPublishing: isSaving,
    publish: save,
    /** An earlier attempt may have stored the post although its response was lost. */
    discard: async () => {
      const sending = kept.memory.read();
      draft.discard();
      // The next post must not replace this one.
      kept.memory.remove();
      try {
        const found = sending && (await findCreated(client, sending, newPost));
        if (found) await removeUncommented(found.id);
      } catch (error) {
        console.warn(error);
      }
    },
  };
}
