import {useApolloClient} from '@apollo/client/react';

import {
  GroupPostScreenCommentInput_CreateCommentDocument,
  GroupPostScreenCommentInput_CreateReplyDocument,
} from '@/api/operations/groups/GroupPostScreen.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useMobileTranslation} from '@/i18n';
import {type PersistedDraft, useSaveItem} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';

import {moveToTopOfConversations} from '../feed/feedLists';
import {cacheUploadDimensions, isOwnEntry} from '../writing/ownEntry';
import type {CommentDraft} from './commentDraft';
import {
  COMMENTS_DEFAULT_LIMIT,
  getPostVariables,
  getRepliesVariables,
  GROUP_COMMENT_REPLY,
  GROUP_POST_DETAILS_QUERY,
  updateCommentPreview,
} from './commentLists';
import {getMissing} from './isPostNotFound';

interface WrittenComment {
  body: string;
  media: PickedMedia | null;
  /** The id of the comment that it answers. Empty for one on the post. */
  repliesTo: string;
}

interface SendCommentOptions {
  clientGroupId: string;
  postId: string;
  draft: CommentDraft;
  kept: {comment: PersistedDraft; reply: PersistedDraft};
  repliesTo: string | undefined;
}

/** Sends a comment on a post, or a reply to one of its comments. What has failed stays in the draft. */
export function useSendComment({clientGroupId, postId, draft, kept, repliesTo = ''}: SendCommentOptions) {
  const client = useApolloClient();
  const {cache} = client;
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {upload, forget} = useUploadOnce();

  /** Uploads what goes with it, and counts it. */
  const getInput = async ({body, media}: WrittenComment, action: string) => {
    const file = media && (await upload(media));
    draft.change({fileId: file?.file.id ?? null});
    trackEvent({feature: 'Groups', action, pageOrScreen: 'GroupPostScreen'});
    return {postId, body, attachmentSecrets: file ? [file.fileSecret] : undefined};
  };
  /** The lost answer would have brought it. */
  const showFound = () => void refetchActive(client, [GROUP_POST_DETAILS_QUERY, GROUP_COMMENT_REPLY]);
  const options = {
    module: 'GroupPostScreenCommentInput',
    failureTitle: (error: unknown) => {
      const missing = getMissing(error, repliesTo !== '');
      // The next press makes a comment of the answer.
      if (missing === 'comment') draft.answer(null);
      return t(missing ? `groups.${missing}_not_found` : 'common.unknown_error');
    },
    changes: [],
    close: false,
  } as const;

  const comment = useSaveItem({
    ...options,
    draft: kept.comment,
    create: async (written: WrittenComment) =>
      client.mutate({
        mutation: GroupPostScreenCommentInput_CreateCommentDocument,
        variables: {input: await getInput(written, 'CommentCreated'), offset: 0, limit: COMMENTS_DEFAULT_LIMIT},
        update: (_, {data}) =>
          cacheUploadDimensions(written.media, data?.clientGroupPostCommentCreate?.post?.comments?.[0]?.data),
      }),
    query: GROUP_POST_DETAILS_QUERY,
    variables: getPostVariables(postId),
    items: ({clientGroupPost}) => clientGroupPost?.comments,
    isSame: ({data}, {body}) => isOwnEntry(data, body, draft.record.read().fileId),
    onSaved: (_, found) => {
      if (found) showFound();
      updateCommentPreview(cache, postId);
      moveToTopOfConversations(cache, clientGroupId, postId);
    },
  });

  const reply = useSaveItem({
    ...options,
    draft: kept.reply,
    create: async (written: WrittenComment) => {
      const commentId = written.repliesTo;
      const input = {...(await getInput(written, 'ReplyCreated')), masterCommentId: commentId};
      const variables = getRepliesVariables(commentId);
      const known = client.readQuery({query: GROUP_COMMENT_REPLY, variables})?.clientGroupPostComment?.replies;
      return client.mutate({
        mutation: GroupPostScreenCommentInput_CreateReplyDocument,
        // With all that are shown.
        variables: {input, commentId, limit: Math.max(variables.limit, (known?.length ?? 0) + 1)},
        update: (_, {data}) =>
          cacheUploadDimensions(
            written.media,
            data?.clientGroupPostCommentReplyCreate?.post?.comment?.replies?.[0]?.data,
          ),
      });
    },
    query: GROUP_COMMENT_REPLY,
    variables: sent => getRepliesVariables(sent.repliesTo),
    items: ({clientGroupPostComment}) => clientGroupPostComment?.replies,
    isSame: ({data}, {body}) => isOwnEntry(data, body, draft.record.read().fileId),
    onSaved: (_, found) => {
      if (found) showFound();
      moveToTopOfConversations(cache, clientGroupId, postId);
    },
  });

  const {isSaving, save} = repliesTo ? reply : comment;
  return {
    isSending: isSaving,
    /** Gives whether it is sent. */
    send: async (written: Omit<WrittenComment, 'repliesTo'>) => {
      const isSent = await save({...written, repliesTo});
      if (isSent) forget();
      // Whoever has failed may have answered what others have deleted.
      else void refetchActive(client, [GROUP_POST_DETAILS_QUERY]);
      return isSent;
    },
  };
}
