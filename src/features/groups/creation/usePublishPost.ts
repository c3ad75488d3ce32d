import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {GroupPostCreateScreen_CreatePostDocument} from '@/api/operations/groups/GroupPost.generated';
import {GroupPostScreen_Delete_PostDocument} from '@/api/operations/groups/GroupPostActions.generated';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';

import {addPostToFeeds, getFeedVariables, GROUP_FEED_QUERY} from '../feed/feedLists';
import {isOwnEntry, keepShape} from './ownEntry';

interface NewPost {
  body: string;
  media: PickedMedia | null;
}

/** Uploads a post's picture, video or sound, once, and puts the post into the group. What is discarded meanwhile stays unseen. */
export function usePublishPost(clientGroupId: string, onPublished?: () => void) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {isSaving, isSaved, saveAndClose} = useSaveAndClose({
    module: 'GroupPostCreateScreen',
    failureTitle: t('unknown_error'),
  });
  const isDiscarded = useRef(false);
  const {upload, getFileId, forget} = useUploadOnce();
  const remove = (id: string) => client.mutate({mutation: GroupPostScreen_Delete_PostDocument, variables: {id}});

  const publish = ({body, media}: NewPost) => {
    const create = async () => {
      const attachmentSecrets = media ? [(await upload(media)).fileSecret] : undefined;
      if (isDiscarded.current) return;
      const answer = await client.mutate({
        mutation: GroupPostCreateScreen_CreatePostDocument,
        variables: {input: {clientGroupId, body, attachmentSecrets}},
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
    const send = () =>
      create().catch((error: unknown) => {
        // Nobody waits for it any more.
        if (!isDiscarded.current) throw error;
      });

    let replaced: string | undefined;
    return saveAndClose(send, {
      creates: {
        query: GROUP_FEED_QUERY,
        variables: getFeedVariables(clientGroupId),
        items: data => data.clientGroup?.posts,
        sent: {body, uri: media?.uri},
        isSame: ({data}, sent) => isOwnEntry(data, sent.body, getFileId(sent.uri)),
        // A post can't be changed, and its file belongs to it.
        correct: async ({id}) => {
          await remove(id);
          replaced = id;
          forget();
          return create();
        },
      },
      onSaved: found => {
        if (isDiscarded.current) return;
        if (found && found.id !== replaced) addPostToFeeds(client.cache, clientGroupId, found);
        onPublished?.();
      },
    });
  };

  const discard = () => {
    isDiscarded.current = true;
  };
  return {isPublishing: isSaving, isPublished: isSaved, publish, discard};
}
