import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {GroupPostCreateScreen_CreatePostDocument} from '@/api/operations/groups/GroupPost.generated';
import {GroupPostScreen_Delete_PostDocument} from '@/api/operations/groups/GroupPostActions.generated';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {type PickedMedia, uploadFile} from '@/shared/media';
import {copyDimensions} from '@/ui/display/CacheableImage';

import {addPostToFeeds, getFeedVariables, GROUP_FEED_QUERY} from '../feed/feedLists';

interface NewPost {
  body: string;
  media: PickedMedia | null;
}

type Upload = Awaited<ReturnType<typeof uploadFile>>;

/** Uploads a post's picture, video or sound, once, and puts the post into the group. What is discarded meanwhile stays unseen. */
export function usePublishPost(clientGroupId: string, onPublished?: () => void) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {isSaving, isSaved, saveAndClose} = useSaveAndClose({
    module: 'GroupPostCreateScreen',
    failureTitle: t('unknown_error'),
  });
  const isDiscarded = useRef(false);
  const uploaded = useRef<{uri: string; upload: Upload}>(undefined);

  const upload = async ({uri, type, fileName}: PickedMedia) => {
    if (uploaded.current?.uri !== uri) {
      uploaded.current = {
        uri,
        upload: await uploadFile(client, {file: {uri}, fileType: type, isPublic: false, name: fileName}),
      };
    }
    return uploaded.current.upload;
  };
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
          const shownPath = post.data?.attachments?.[0]?.screenPath;
          if (media && shownPath) copyDimensions(media.uri, shownPath);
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
        isSame: ({data}, sent) => {
          const fileId = sent.uri && uploaded.current?.upload.file.id;
          return Boolean(data?.author?.isMe) && data?.body === sent.body && data.attachments?.[0]?.id === fileId;
        },
        // A post can't be changed, and its file belongs to it.
        correct: async ({id}) => {
          await remove(id);
          replaced = id;
          uploaded.current = undefined;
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
