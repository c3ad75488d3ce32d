import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {
  GroupPostScreenCommentInput_CreateCommentDocument,
  GroupPostScreenCommentInput_CreateReplyDocument,
} from '@/api/operations/groups/GroupPostScreen.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {type Draft, useSave} from '@/shared/form';
import {type PickedMedia, uploadFile} from '@/shared/media';

import {
  addComment,
  addReply,
  type CommentReply,
  COMMENTS_DEFAULT_LIMIT,
  getPostVariables,
  getRepliesVariables,
  GROUP_COMMENT_REPLY,
  GROUP_POST_DETAILS_QUERY,
  type PostComment,
  updateCommentPreview,
} from './commentLists';

interface Outgoing {
  text: string;
  media: PickedMedia | null;
  /** The id of the comment that it answers. */
  repliesTo: string | undefined;
}

type Upload = Awaited<ReturnType<typeof uploadFile>>;

/** Sends a comment on a post, or a reply to one of its comments. What has failed stays in the draft. */
export function useSendComment(postId: string, draft: Draft) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({module: 'GroupPostScreenCommentInput', failureTitle: t('unknown_error')});
  const uploaded = useRef<{uri: string; upload: Upload}>(undefined);

  const upload = async ({uri, type, fileName}: PickedMedia) => {
    if (uploaded.current?.uri !== uri) {
      const file = {file: {uri}, fileType: type, isPublic: false, name: fileName};
      uploaded.current = {uri, upload: await uploadFile(client, file)};
    }
    return uploaded.current.upload;
  };

  const send = async ({text, media, repliesTo}: Outgoing, onSent: () => void) => {
    const body = text.trim();
    const getContent = async () => ({
      postId,
      body,
      attachmentSecrets: media ? [(await upload(media)).fileSecret] : undefined,
    });
    const track = (action: string) => trackEvent({feature: 'Groups', action, pageOrScreen: 'GroupPostScreen'});
    const sent = {body, uri: media?.uri};
    const isSame = ({data}: Pick<PostComment | CommentReply, 'data'>) => {
      const fileId = media && uploaded.current?.upload.file.id;
      return Boolean(data?.author?.isMe) && data?.body === body && (data.attachments?.[0]?.id ?? null) === fileId;
    };

    const sendComment = async () => {
      const input = await getContent();
      track('CommentCreated');
      return client.mutate({
        mutation: GroupPostScreenCommentInput_CreateCommentDocument,
        variables: {input, offset: 0, limit: COMMENTS_DEFAULT_LIMIT},
      });
    };
    const sendReply = async (commentId: string) => {
      const input = {...(await getContent()), masterCommentId: commentId};
      track('ReplyCreated');
      const variables = getRepliesVariables(commentId);
      const known = client.readQuery({query: GROUP_COMMENT_REPLY, variables})?.clientGroupPostComment?.replies;
      return client.mutate({
        mutation: GroupPostScreenCommentInput_CreateReplyDocument,
        // With all that are shown.
        variables: {input, commentId, limit: Math.max(variables.limit, (known?.length ?? 0) + 1)},
      });
    };

    const isSent = repliesTo
      ? await save(() => sendReply(repliesTo), {
          draft,
          creates: {
            query: GROUP_COMMENT_REPLY,
            variables: getRepliesVariables(repliesTo),
            items: ({clientGroupPostComment}) => clientGroupPostComment?.replies,
            sent,
            isSame: found => isSame(found),
          },
          onSaved: found => found && addReply(client.cache, repliesTo, found),
        })
      : await save(sendComment, {
          draft,
          creates: {
            query: GROUP_POST_DETAILS_QUERY,
            variables: getPostVariables(postId),
            items: ({clientGroupPost}) => clientGroupPost?.comments,
            sent,
            isSame: found => isSame(found),
          },
          onSaved: found => {
            if (found) addComment(client.cache, postId, found);
            updateCommentPreview(client.cache, postId);
          },
        });
    if (isSent) onSent();
  };
  return {isSending: isSaving, send};
}
