/*
 * Builds the action sheet for a post, comment or reply and carries out what the user picks there.
 * The target's type name decides at each step which mutation is sent, which labels are shown and
 * how the cache is cleaned up. Reporting and deleting both ask for confirmation first. After a
 * deletion the entry is taken out of the cache, and then the screens are closed: for a post those
 * with its id, otherwise through a state change that closes the current screen.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {setStringAsync} from 'expo-clipboard';
import {useState} from 'react';

import {
  GroupPostScreen_Delete_PostDocument,
  GroupPostScreen_DeleteCommentDocument,
  GroupPostScreen_DeleteReplyDocument,
  GroupPostScreen_Flag_PostDocument,
  GroupPostScreen_FlagCommentDocument,
} from '@/api/operations/groups/GroupPostActions.generated';
import {GroupPostReactionsScreen_ReactionSummaryDocument} from '@/api/operations/groups/GroupPostReactions.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {useCloseWhenDone, useDelete, useSaveEach} from '@/shared/form';
import {closeScreens} from '@/shared/navigation';
import {ActionSheet, Dialog, Toast} from '@/ui';

import {reloadCommentPreview, removeComment, removeReply} from '../comments/commentLists';
import {isPostNotFound} from '../comments/isPostNotFound';
import {removePostFromFeeds} from '../feed/feedLists';
import {usePostPin} from '../feed/usePostPin';

/**
 * Both the data and its author may be null. The sheet then copies an empty text and treats the
 * entry as someone else's.
 */
interface Entry {
  id: string;
  data: {body: string | null; author: {isMe: boolean | null} | null} | null;
}

/**
 * The type name tells TypeScript which extra fields exist. A reply carries the id of its comment,
 * because removing it from the cache needs both ids.
 */
type ActionTarget = Entry &
  (
    | {__typename: 'ClientGroupPost'; pinnedAt: string | null | undefined}
    | {__typename: 'ClientGroupPostComment'}
    | {__typename: 'ClientGroupPostCommentReply'; commentId: string}
  );

/**
 * `showPostActionSheet(target)` shows the actions for a post, comment or reply. Deleting closes the screen. Deleting a
 * post closes all screens that show it.
 */
export function useActionSheet(clientGroupId: string, postId: string) {
  const {t} = useMobileTranslation();
  const {isCoach} = useUser();
  const {pin, unpin} = usePostPin(clientGroupId);
  // Hooks can't be called conditionally, so both variants exist on each render and the choice
  // between them is made when the user presses delete. They differ in their texts.
  const post = useRemove(clientGroupId, postId, 'post');
  const comment = useRemove(clientGroupId, postId, 'comment');
  const flag = useFlag();

  const showPostActionSheet = (target: ActionTarget) => {
    const {id, data} = target;
    const isPost = target.__typename === 'ClientGroupPost';
    const isPinned = isPost && Boolean(target.pinnedAt);
    // Without a known author this is false, so a client can report the entry but not delete it.
    const isMe = data?.author?.isMe ?? false;
    // Hidden actions depend on role and ownership. A client sees "delete" for their own entries
    // and "report" for those of others. A coach can delete both and never sees "report".
    ActionSheet.show({
      actions: [
        {label: t('common.copy'), onPress: () => void setStringAsync(data?.body ?? '').catch(console.error)},
        {
          label: isPinned ? t('groups.unpin_post') : t('groups.pin_post'),
          onPress: () => void (isPinned ? unpin(id) : pin(id)),
          hidden: !isCoach || !isPost,
        },
        {
          label: isPost ? t('groups.delete_post') : t('groups.delete_comment'),
          // Replies take the comment path too, which shares its texts but sends its own mutation.
          onPress: () => (isPost ? post : comment).remove(target),
          hidden: !isMe && !isCoach,
          destructive: true,
        },
        {
          label: isPost ? t('groups.report_post') : t('groups.report_comment'),
          onPress: () => flag(target),
          hidden: isMe || isCoach,
        },
      ],
    });
  };
  return {showPostActionSheet, isDeleting: post.isDeleting || comment.isDeleting};
}

function useFlag() {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  const {save} = useSaveEach({module: 'GroupPostScreen.flag', failureTitle: t('common.unknown_error')});
  return ({id, __typename}: ActionTarget) => {
    const isPost = __typename === 'ClientGroupPost';
    // Safe to retry. The app can't check whether a report was saved.
    const options = {variables: {id}, context: {canRetry: true}};
    // Called separately for each mutation, so that each document keeps its own result type.
    const send = () =>
      isPost
        ? client.mutate({mutation: GroupPostScreen_Flag_PostDocument, ...options})
        : client.mutate({mutation: GroupPostScreen_FlagCommentDocument, ...options});
    const onSaved = () => void Toast.show({status: 'info', title: t('groups.your_coach_has_been_notified')});
    Dialog.show({
      title: isPost ? t('groups.report_post') : t('groups.report_comment'),
      description: isPost ? t('groups.report_post_body') : t('groups.report_comment_body'),
      submitLabel: t('groups.report'),
      cancelLabel: t('common.cancel'),
      onSubmit: () => void save(id, send, {onSaved}),
    });
  };
}

function useRemove(clientGroupId: string, postId: string, kind: 'post' | 'comment') {
  const client = useApolloClient();
  const {t} = useMobileTranslation();
  // Stays false for a post, whose screens are closed by a navigation action instead.
  const [isDone, setIsDone] = useState(false);
  useCloseWhenDone(isDone);
  const navigation = useNavigation();

  const send = ({id, __typename}: ActionTarget) => {
    const variables = {id};
    switch (__typename) {
      case 'ClientGroupPost':
        return client.mutate({mutation: GroupPostScreen_Delete_PostDocument, variables});
      case 'ClientGroupPostComment':
        return client.mutate({mutation: GroupPostScreen_DeleteCommentDocument, variables});
      case 'ClientGroupPostCommentReply':
        return client.mutate({mutation: GroupPostScreen_DeleteReplyDocument, variables});
    }
  };
  /** The server also returns replies as comments. */
  const isDeleted = async ({id, __typename}: ActionTarget) => {
    // True for replies as well, which the server looks up like comments.
    const variables = {id, isComment: __typename !== 'ClientGroupPost'};
    try {
      const found = await queryUncached(client, GroupPostReactionsScreen_ReactionSummaryDocument, variables);
      // Counts as deleted if neither field holds an entry. A post of null with a comment that
      // still exists gives false.
      return !(found?.clientGroupPost ?? found?.clientGroupPostComment);
    } catch (error) {
      // A "not found" error proves that the entry is gone. Other errors, such as a lost
      // connection, prove nothing and are passed on.
      if (isPostNotFound(error)) return true;
      throw error;
    }
  };
  const handleDeleted = (target: ActionTarget) => {
    const {cache} = client;
    switch (target.__typename) {
      case 'ClientGroupPost':
        removePostFromFeeds(cache, clientGroupId, target.id);
        // Compares the route parameters, so it also closes screens further down the stack that
        // show the same post. Screens without parameters don't match and stay open.
        return navigation.dispatch(closeScreens(({params}) => params?.postId === postId));
      case 'ClientGroupPostComment':
        // Removes the comment right away, so the list is correct before the reload below has
        // finished.
        removeComment(cache, postId, target.id);
        // The feed shows the latest two comments, and this screen may have loaded only one.
        void reloadCommentPreview(client, postId);
        return setIsDone(true);
      case 'ClientGroupPostCommentReply':
        // Needs the parent's id, since the reply is stored in that comment's list.
        removeReply(cache, target.commentId, target.id);
        return setIsDone(true);
    }
  };

  return useDelete<ActionTarget>({
    module: 'GroupPostScreen.delete',
    confirmation:
      kind === 'post'
        ? {title: t('groups.delete_post'), description: t('groups.delete_post_confirm_body')}
        : {title: t('groups.delete_comment'), description: t('groups.delete_comment_confirm_body')},
    failureTitle: t('common.unknown_error'),
    send,
    isDeleted,
    // The toast is requested before the cleanup, which may close this screen.
    onDeleted: target => {
      Toast.show({status: 'info', title: kind === 'post' ? t('groups.post_deleted') : t('groups.comment_deleted')});
      handleDeleted(target);
    },
  });
}
