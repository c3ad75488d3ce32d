import {useApolloClient} from '@apollo/client/react';

import {
  GroupPostScreenCommentInput_CreateCommentDocument,
  GroupPostScreenCommentInput_CreateReplyDocument,
  type GroupPostScreen_PostDetailsQuery,
  type UseCommentReplies_PostCommentReplyQuery,
} from '@/api/operations/groups/GroupPostScreen.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchShown} from '@/core/graphql/refetchShown';
import {useMobileTranslation} from '@/i18n';
import {type Draft, useInterrupted, useSave} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';

import {raiseInConversations} from '../feed/feedLists';
import {isOwnEntry, keepShape} from '../writing/ownEntry';
import type {CommentDraft} from './commentDraft';
import {
  addComment,
  addReply,
  COMMENTS_DEFAULT_LIMIT,
  getPostVariables,
  getRepliesVariables,
  GROUP_COMMENT_REPLY,
  GROUP_POST_DETAILS_QUERY,
  type PostComment,
  updateCommentPreview,
} from './commentLists';
import {getMissing} from './isPostGone';

interface SendCommentOptions {
  clientGroupId: string;
  postId: string;
  draft: CommentDraft;
  /** What is wiped once it is sent. */
  fields: Draft;
  text: string;
  media: PickedMedia | null;
  /** The id of the comment that it answers. */
  repliesTo: string | undefined;
}

/** Sends a comment on a post, or a reply to one of its comments. What has failed stays in the draft. */
export function useSendComment(options: SendCommentOptions) {
  const {clientGroupId, postId, draft, fields, text, media, repliesTo = ''} = options;
  const client = useApolloClient();
  const {cache} = client;
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({
    module: 'GroupPostScreenCommentInput',
    failureTitle: error => {
      const missing = getMissing(error, repliesTo !== '');
      return t(missing ? `groups.${missing}_not_found` : 'common.unknown_error');
    },
    sharedAs: draft.record.key,
  });
  const {upload, forget} = useUploadOnce();

  const entry = {
    sent: text.trim(),
    isSame: ({data}: Pick<PostComment, 'data'>, body: string) => isOwnEntry(data, body, draft.record.read().fileId),
    memory: draft.memory,
  };
  const newComment = {
    ...entry,
    query: GROUP_POST_DETAILS_QUERY,
    variables: getPostVariables(postId),
    items: ({clientGroupPost}: GroupPostScreen_PostDetailsQuery) => clientGroupPost?.comments,
    next: ({length}: readonly unknown[]) => ({offset: length}),
  };
  const newReply = {
    ...entry,
    query: GROUP_COMMENT_REPLY,
    variables: getRepliesVariables(repliesTo),
    items: ({clientGroupPostComment}: UseCommentReplies_PostCommentReplyQuery) => clientGroupPostComment?.replies,
    next: ({length}: readonly unknown[]) => ({offset: length}),
  };
  useInterrupted(repliesTo ? undefined : newComment, {draft: fields, isSaving});
  useInterrupted(repliesTo ? newReply : undefined, {draft: fields, isSaving});

  /** Uploads what goes with it, and counts it. */
  const getInput = async (action: string) => {
    const file = media && (await upload(media));
    if (file) draft.change({fileId: file.file.id});
    trackEvent({feature: 'Groups', action, pageOrScreen: 'GroupPostScreen'});
    return {postId, body: entry.sent, attachmentSecrets: file ? [file.fileSecret] : undefined};
  };

  const sendComment = () => {
    const create = async () =>
      client.mutate({
        mutation: GroupPostScreenCommentInput_CreateCommentDocument,
        variables: {input: await getInput('CommentCreated'), offset: 0, limit: COMMENTS_DEFAULT_LIMIT},
        update: (_, {data}) => keepShape(media, data?.clientGroupPostCommentCreate?.post?.comments?.[0]?.data),
      });
    return save(create, {
      creates: newComment,
      draft: fields,
      offersLater: false,
      onSaved: found => {
        if (found) addComment(cache, postId, found);
        updateCommentPreview(cache, postId);
        raiseInConversations(cache, clientGroupId, postId);
      },
    });
  };

  const sendReply = () => {
    const create = async () => {
      const input = {...(await getInput('ReplyCreated')), masterCommentId: repliesTo};
      const {query, variables} = newReply;
      const known = client.readQuery({query, variables})?.clientGroupPostComment?.replies;
      return client.mutate({
        mutation: GroupPostScreenCommentInput_CreateReplyDocument,
        // With all that are shown.
        variables: {input, commentId: repliesTo, limit: Math.max(variables.limit, (known?.length ?? 0) + 1)},
        update: (_, {data}) =>
          keepShape(media, data?.clientGroupPostCommentReplyCreate?.post?.comment?.replies?.[0]?.data),
      });
    };
    return save(create, {
      creates: newReply,
      draft: fields,
      offersLater: false,
      onSaved: found => {
        if (found) addReply(cache, repliesTo, found);
        raiseInConversations(cache, clientGroupId, postId);
      },
    });
  };

  const send = async (onSent: () => void) => {
    // Whoever has failed may have answered what others have deleted.
    if (!(await (repliesTo ? sendReply() : sendComment())))
      return void refetchShown(client, [GROUP_POST_DETAILS_QUERY]);
    forget();
    onSent();
  };
  return {isSending: isSaving, send};
}
