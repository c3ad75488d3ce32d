/*
 * Sends a comment on a post or a reply to another comment. Two save items share one set of options
 * and differ in mutation, query and persisted draft; `repliesTo` decides which of them the caller
 * gets. A send uploads the media, notes the file id in the draft, runs the mutation and then moves
 * the post to the top of the conversations. That file id ties the steps together, as the check for
 * an already saved entry compares it with what the server lists.
 */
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
import {getDeletedTarget} from './isPostNotFound';

interface NewComment {
  body: string;
  media: PickedMedia | null;
  /** Id of the comment that it replies to. Empty for a comment on the post. */
  repliesTo: string;
}

interface SendCommentOptions {
  clientGroupId: string;
  postId: string;
  draft: CommentDraft;
  /**
   * Comments and replies persist separately, so each save item below gets its own one.
   */
  persistedDraft: {comment: PersistedDraft; reply: PersistedDraft};
  repliesTo: string | undefined;
}

/** Creates a comment or reply. Failed ones stay in the draft. */
export function useSendComment({clientGroupId, postId, draft, persistedDraft, repliesTo = ''}: SendCommentOptions) {
  const client = useApolloClient();
  const {cache} = client;
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {upload, clearUploads} = useUploadOnce();

  // The upload comes first, so if it fails, neither the analytics event nor the mutation is sent.
  const getInput = async ({body, media}: NewComment, action: string) => {
    const file = media && (await upload(media));
    // This must happen before the mutation, because `isSame` reads the id from the draft to
    // recognise the entry. Without media it becomes null, which also clears the id of a file from
    // an earlier attempt.
    draft.change({fileId: file?.file.id ?? null});
    trackEvent({feature: 'Groups', action, pageOrScreen: 'GroupPostScreen'});
    return {postId, body, attachmentSecrets: file ? [file.fileSecret] : undefined};
  };
  /** Loads the comment that was in the lost response. */
  const refetchComments = () => void refetchActive(client, [GROUP_POST_DETAILS_QUERY, GROUP_COMMENT_REPLY]);
  const options = {
    module: 'GroupPostScreenCommentInput',
    // Besides choosing the text, this changes the draft when the comment being replied to is gone.
    failureTitle: (error: unknown) => {
      const deletedTarget = getDeletedTarget(error, repliesTo !== '');
      // Submit as a comment on the post next time.
      if (deletedTarget === 'comment') draft.replyTo(null);
      // A deleted target of 'comment' gives `groups.comment_not_found`; without a deleted target
      // the general error is shown.
      return t(deletedTarget ? `groups.${deletedTarget}_not_found` : 'common.unknown_error');
    },
    changes: [],
    close: false,
  } as const;

  const comment = useSaveItem({
    ...options,
    draft: persistedDraft.comment,
    create: async (written: NewComment) =>
      client.mutate({
        mutation: GroupPostScreenCommentInput_CreateCommentDocument,
        variables: {input: await getInput(written, 'CommentCreated'), offset: 0, limit: COMMENTS_DEFAULT_LIMIT},
        // The mutation asks for comments from offset 0, and the first of them is taken as the new
        // one.
        update: (_, {data}) =>
          cacheUploadDimensions(written.media, data?.clientGroupPostCommentCreate?.post?.comments?.[0]?.data),
      }),
    query: GROUP_POST_DETAILS_QUERY,
    variables: getPostVariables(postId),
    items: ({clientGroupPost}) => clientGroupPost?.comments,
    // The id is read at the time of the check, not at render, since `getInput` changes it during
    // the save.
    isSame: ({data}, {body}) => isOwnEntry(data, body, draft.record.read().fileId),
    onSaved: (_, found) => {
      if (found) refetchComments();
      updateCommentPreview(cache, postId);
      moveToTopOfConversations(cache, clientGroupId, postId);
    },
  });

  const reply = useSaveItem({
    ...options,
    draft: persistedDraft.reply,
    create: async (written: NewComment) => {
      // Taken from what is being saved, so the reply keeps its target even if `repliesTo` changes
      // meanwhile.
      const commentId = written.repliesTo;
      const input = {...(await getInput(written, 'ReplyCreated')), masterCommentId: commentId};
      const variables = getRepliesVariables(commentId);
      // Without cached replies this is undefined and counts as 0 below. If the usual limit were
      // 10, 14 cached replies would make the request ask for 15, and 3 would leave it at 10.
      const known = client.readQuery({query: GROUP_COMMENT_REPLY, variables})?.clientGroupPostComment?.replies;
      return client.mutate({
        mutation: GroupPostScreenCommentInput_CreateReplyDocument,
        // Request all visible replies.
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
      if (found) refetchComments();
      moveToTopOfConversations(cache, clientGroupId, postId);
    },
  });

  // Both hooks above run on every render, as hooks must; an empty `repliesTo` picks the comment.
  const {isSaving, save} = repliesTo ? reply : comment;
  return {
    isSending: isSaving,
    /** Returns whether it was sent. */
    send: async (written: Omit<NewComment, 'repliesTo'>) => {
      const isSent = await save({...written, repliesTo});
      // Uploads are cleared only after a success; a failed send leaves them for the next attempt.
      if (isSent) clearUploads();
      // The post or comment may have been deleted.
      else void refetchActive(client, [GROUP_POST_DETAILS_QUERY]);
      return isSent;
    },
  };
}
