import type {OperationVariables} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {
  GroupPostScreenCommentInput_CreateCommentDocument,
  GroupPostScreenCommentInput_CreateReplyDocument,
} from '@/api/operations/groups/GroupPostScreen.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onSecondChance} from '@/core/secondChance';
import {useMobileTranslation} from '@/i18n';
import {type Creation, type Draft, findInterrupted, useSave} from '@/shared/form';
import {type PickedMedia, useUploadOnce} from '@/shared/media';

import {isOwnEntry, keepShape} from '../creation/ownEntry';
import type {CommentDraft} from './commentDraft';
import {
  addComment,
  addReply,
  COMMENTS_DEFAULT_LIMIT,
  type CommentReply,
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

interface SendCommentOptions {
  postId: string;
  draft: CommentDraft;
  /** What is wiped once it is sent. */
  fields: Draft;
  /** What a press sends now. */
  outgoing: Outgoing;
}

/** Sends a comment on a post, or a reply to one of its comments. What has failed stays in the draft. */
export function useSendComment({postId, draft, fields, outgoing}: SendCommentOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({module: 'GroupPostScreenCommentInput', failureTitle: t('unknown_error')});
  const {upload, forget} = useUploadOnce();

  /** One list of comments or replies: how to get into it, and how to find there what was sent before. */
  const into = <Data, Variables extends OperationVariables, Item extends PostComment | CommentReply>(
    list: Pick<Creation<Data, Variables, Item, string>, 'query' | 'variables' | 'items'>,
    body: string,
    create: () => Promise<unknown>,
    show: (found?: Item) => void,
  ) => {
    const creates: Creation<Data, Variables, Item, string> = {
      ...list,
      sent: body,
      isSame: ({data}) => isOwnEntry(data, body, draft.read().fileId),
      memory: draft.memory,
    };
    return {
      send: () => save(create, {draft: fields, creates, onSaved: show}),
      findSent: async () => {
        const found = await findInterrupted(client, creates);
        if (found) show(found);
        return found !== undefined;
      },
    };
  };

  const prepare = ({text, media, repliesTo}: Outgoing) => {
    const body = text.trim();
    const getInput = async (action: string) => {
      const file = media && (await upload(media));
      if (file) draft.change({fileId: file.file.id});
      trackEvent({feature: 'Groups', action, pageOrScreen: 'GroupPostScreen'});
      return {postId, body, attachmentSecrets: file ? [file.fileSecret] : undefined};
    };
    if (!repliesTo) {
      const variables = getPostVariables(postId);
      const create = async () =>
        client.mutate({
          mutation: GroupPostScreenCommentInput_CreateCommentDocument,
          variables: {input: await getInput('CommentCreated'), offset: 0, limit: COMMENTS_DEFAULT_LIMIT},
          update: (_, {data}) => keepShape(media, data?.clientGroupPostCommentCreate?.post?.comments?.[0]?.data),
        });
      return into(
        {query: GROUP_POST_DETAILS_QUERY, variables, items: ({clientGroupPost}) => clientGroupPost?.comments},
        body,
        create,
        found => {
          if (found) addComment(client.cache, postId, found);
          updateCommentPreview(client.cache, postId);
        },
      );
    }
    const variables = getRepliesVariables(repliesTo);
    const create = async () => {
      const input = {...(await getInput('ReplyCreated')), masterCommentId: repliesTo};
      const known = client.readQuery({query: GROUP_COMMENT_REPLY, variables})?.clientGroupPostComment?.replies;
      return client.mutate({
        mutation: GroupPostScreenCommentInput_CreateReplyDocument,
        // With all that are shown.
        variables: {input, commentId: repliesTo, limit: Math.max(variables.limit, (known?.length ?? 0) + 1)},
        update: (_, {data}) =>
          keepShape(media, data?.clientGroupPostCommentReplyCreate?.post?.comment?.replies?.[0]?.data),
      });
    };
    return into(
      {query: GROUP_COMMENT_REPLY, variables, items: ({clientGroupPostComment}) => clientGroupPostComment?.replies},
      body,
      create,
      found => found && addReply(client.cache, repliesTo, found),
    );
  };

  // It stands there as not sent: its answer was lost, maybe with the app's end.
  const settle = useLatestCallback(async () => {
    if (isSaving || !draft.memory.read()) return;
    const before = JSON.stringify(fields.read());
    const hasArrived = await prepare(outgoing)
      .findSent()
      .catch(() => false);
    if (hasArrived && JSON.stringify(fields.read()) === before) fields.clear();
  });
  useEffect(() => {
    settle();
    return onSecondChance(settle);
  }, [settle]);

  const send = async (onSent: () => void) => {
    if (!(await prepare(outgoing).send())) return draft.giveBack();
    forget();
    onSent();
  };
  return {isSending: isSaving, send};
}
