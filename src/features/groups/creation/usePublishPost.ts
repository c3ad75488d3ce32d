import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import type {GroupFeedScreen_ListPostsQuery} from '@/api/operations/groups/GroupFeed.generated';
import {GroupPostCreateScreen_CreatePostDocument} from '@/api/operations/groups/GroupPost.generated';
import {GroupPostScreen_Delete_PostDocument} from '@/api/operations/groups/GroupPostActions.generated';
import {useMobileTranslation} from '@/i18n';
import {type Draft, findInterrupted, useInterrupted, useSaveAndClose} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';

import {addPostToFeeds, type FeedPost, getFeedVariables, GROUP_FEED_QUERY} from '../feed/feedLists';
import {isOwnEntry, keepShape} from '../writing/ownEntry';
import type {PostDraft, SentPost} from './postDraft';

interface PublishOptions {
  clientGroupId: string;
  draft: PostDraft;
  /** What is wiped once it is published. */
  fields: Draft;
  text: string;
  media: PickedMedia | null;
  onPublished?: () => void;
}

/** Uploads a post's picture, video or sound, once, and puts the post into the group. What is discarded meanwhile goes again. */
export function usePublishPost({clientGroupId, draft, fields, text, media, onPublished}: PublishOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {isSaving, isSaved, saveAndClose} = useSaveAndClose({
    module: 'GroupPostCreateScreen',
    failureTitle: t('unknown_error'),
  });
  const isDiscarded = useRef(false);
  const {upload, forget} = useUploadOnce();
  const remove = (id: string) => client.mutate({mutation: GroupPostScreen_Delete_PostDocument, variables: {id}});

  const body = text.trim();
  const newPost = {
    query: GROUP_FEED_QUERY,
    variables: getFeedVariables(clientGroupId),
    items: ({clientGroup}: GroupFeedScreen_ListPostsQuery) => clientGroup?.posts,
    next: ({length}: readonly unknown[]) => ({offset: length}),
    sent: {body, uri: media?.uri},
    isSame: ({data}: FeedPost, sent: SentPost) => isOwnEntry(data, sent.body, draft.getFileId(sent.uri)),
    memory: draft.memory,
  };
  useInterrupted(newPost, {draft: fields, isSaving});

  const create = async () => {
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

  /** A post whose answer was lost may stand in the group. */
  const takeBack = async () => {
    for (const sent of draft.memory.read()?.sent ?? []) {
      const found = await findInterrupted(client, {...newPost, sent});
      if (found) {
        await remove(found.id);
        return;
      }
    }
    draft.memory.remove();
  };

  const publish = () => {
    const send = () =>
      create().catch((error: unknown) => {
        if (!isDiscarded.current) throw error;
        // Nobody waits for it any more.
        return takeBack().catch(console.warn);
      });
    let replaced: string | undefined;
    return saveAndClose(send, {
      draft: fields,
      creates: {
        ...newPost,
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
    draft.discard();
    if (!isSaving) takeBack().catch(console.warn);
  };
  return {isPublishing: isSaving, isPublished: isSaved, publish, discard};
}
