import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import type {
  GroupFeedScreen_ListPostsQuery as PostsQuery,
  GroupFeedScreen_ListPostsQueryVariables as PostsVariables,
} from '@/api/operations/groups/GroupFeed.generated';
import {GroupPostCreateScreen_CreatePostDocument} from '@/api/operations/groups/GroupPost.generated';
import {GroupPostScreen_Delete_PostDocument} from '@/api/operations/groups/GroupPostActions.generated';
import {useMobileTranslation} from '@/i18n';
import {findSent, type ItemCreation, type KeptDraft, useSaveItem} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';

import {
  addPostToFeeds,
  type FeedPost,
  getFeedVariables,
  GROUP_FEED_QUERY,
  removePostFromFeeds,
} from '../feed/feedLists';
import {isOwnEntry, keepShape} from '../writing/ownEntry';
import type {PostDraft} from './postDraft';

interface WrittenPost {
  body: string;
  media: PickedMedia | null;
}

interface PublishOptions {
  clientGroupId: string;
  draft: PostDraft;
  kept: KeptDraft;
  onPublished?: () => void;
}

/** Uploads a post's picture, video or sound, once, and puts the post into the group. What is discarded meanwhile goes again. */
export function usePublishPost({clientGroupId, draft, kept, onPublished}: PublishOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const isDiscarded = useRef(false);
  const replacedId = useRef<string>(undefined);
  const {upload, forget} = useUploadOnce();
  const remove = (id: string) =>
    client.mutate({
      mutation: GroupPostScreen_Delete_PostDocument,
      variables: {id},
      // The feed may have been asked for since it arrived.
      update: cache => removePostFromFeeds(cache, clientGroupId, id),
    });

  const create = async ({body, media}: WrittenPost) => {
    const file = media && (await upload(media));
    if (file) draft.noteFile(media.uri, file.file.id);
    if (isDiscarded.current) return;
    const answer = await client.mutate({
      mutation: GroupPostCreateScreen_CreatePostDocument,
      variables: {input: {clientGroupId, body, attachmentSecrets: file ? [file.fileSecret] : undefined}},
      update: (cache, {data}) => {
        const post = data?.clientGroupPostCreate?.post;
        if (!post || isDiscarded.current) return;
        keepShape(media, post.data);
        addPostToFeeds(cache, clientGroupId, post);
      },
    });
    const id = answer.data?.clientGroupPostCreate?.post?.id;
    if (isDiscarded.current && id) await remove(id);
  };

  const newPost: ItemCreation<WrittenPost, PostsQuery, PostsVariables, FeedPost> = {
    create: post =>
      create(post).catch((error: unknown) => {
        if (!isDiscarded.current) throw error;
        // Nobody waits for it any more.
        return takeBack();
      }),
    // A post can't be changed, and its file belongs to it.
    update: async (id, post) => {
      await remove(id);
      replacedId.current = id;
      forget();
      return create(post);
    },
    query: GROUP_FEED_QUERY,
    variables: getFeedVariables(clientGroupId),
    items: ({clientGroup}) => clientGroup?.posts,
    isSame: ({data}, {body, media}) => isOwnEntry(data, body, draft.getFileId(media?.uri)),
  };
  const {isSaving, isSaved, save} = useSaveItem({
    module: 'GroupPostCreateScreen',
    failureTitle: t('unknown_error'),
    changes: [],
    draft: kept,
    ...newPost,
    onSaved: (_, found) => {
      if (found && found.id !== replacedId.current && !isDiscarded.current)
        addPostToFeeds(client.cache, clientGroupId, found);
    },
  });

  /**
   * A post whose answer was lost may stand in the group. Only now: the next post mustn't take the place of one that others have
   * commented on since.
   */
  const takeBack = async () => {
    const sending = kept.memory.read();
    kept.memory.remove();
    try {
      const found = sending && (await findSent(client, sending, newPost));
      if (found) await remove(found.id);
    } catch (error) {
      console.warn(error);
    }
  };
  return {
    isPublishing: isSaving,
    isPublished: isSaved,
    publish: async (post: WrittenPost) => {
      if ((await save(post)) && !isDiscarded.current) onPublished?.();
    },
    discard: () => {
      isDiscarded.current = true;
      draft.discard();
      if (!isSaving) void takeBack();
    },
  };
}
