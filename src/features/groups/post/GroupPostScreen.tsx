/*
 * Shows a post with a comment field, in one of two modes: all comments, or one comment when the
 * route names it. `usePostComments` supplies the data and the deleted and loading flags, which
 * decide between the not-found text, the error screen and the scrolling content. The draft, the
 * field's ref and the scrolling helpers are shared, so that replying to a comment fills the draft,
 * focuses the field and scrolls to the row. Entries found to be deleted are also removed from the
 * feed or its preview.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useRef, useState} from 'react';
import {RefreshControl, ScrollView, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen, RetryAlert} from '@/shared/errors';
import {useIsBeingSaved} from '@/shared/form';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {Button, Separator, Stack, Text, YStack} from '@/ui';

import {openCommentDraft} from '../comments/commentDraft';
import {type CommentReply, type PostComment, reloadCommentPreview} from '../comments/commentLists';
import {GroupPostCommentSkeletonGroup} from '../comments/GroupPostCommentSkeleton';
import {GroupPostScreenComment} from '../comments/GroupPostScreenComment';
import {type CommentField, GroupPostScreenCommentInput} from '../comments/GroupPostScreenCommentInput';
import {GroupPostScreenCommentsEmpty} from '../comments/GroupPostScreenCommentsEmpty';
import {removePostFromFeeds} from '../feed/feedLists';
import {GroupPostActionButtons, GroupPostContent, PostContentSkeleton} from '../post-card';
import {useActionSheet} from './useActionSheet';
import {usePostComments} from './usePostComments';
import {useScrolling} from './useScrolling';

/** Wait for the screen transition. */
const FOCUS_AFTER_MS = 500;

/** Shows a post with its comments, or a single comment after a tap on its notification. */
export function GroupPostScreen() {
  const params = useParams('GroupPostScreen');
  const {postId, clientGroupId, flaggedCommentId, isPostFlagged, autoFocus, notificationPressedAt} = params;
  // A flagged comment takes precedence over an ordinary one. From here on, a defined `commentId`
  // means that the screen shows a single comment.
  const commentId = flaggedCommentId ?? params.commentId;
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {bottom} = useSafeAreaInsets();
  const input = useRef<CommentField>(null);
  const {scroller, scrollerProps, getRowRef, scrollToEnd, scrollToReplyTarget, scrollToComment} = useScrolling();
  const {post, comments, isPostDeleted, isLoaded, isFirstLoad, hasOlder, isLoadingOlder, ...query} = usePostComments({
    postId,
    commentId,
    notificationPressedAt,
  });
  const {showPostActionSheet, isDeleting} = useActionSheet(clientGroupId, postId);
  const draft = useScreenDraft(postId, commentId);
  // Looked up by the draft's key, so it tells whether this particular draft is being sent.
  const isSending = useIsBeingSaved(draft.record.key);

  const showPostMenu = () => post && showPostActionSheet(post);
  // Without a post, or once it is deleted, the value is falsy and there is no menu to offer. A
  // deleted post may still have cached data, hence the separate check.
  useHeaderButton(
    'right',
    post && !isPostDeleted && {icon: 'MoreIcon', label: tCommon('more'), loading: isDeleting, onPress: showPostMenu},
  );
  // The cleanup cancels the timer, so leaving within the delay doesn't focus a field on a screen
  // that is gone.
  useEffect(() => {
    if (!autoFocus) return;
    const timer = setTimeout(() => input.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, [autoFocus]);

  // Scroll past the post, as its image can fill the screen.
  const onlyCommentId = commentId && comments[0]?.id;
  // The id is undefined until the comment has loaded and stays undefined when all comments are
  // shown. Depending on the id and not on the comment means that a refresh of the same comment
  // doesn't scroll again.
  useEffect(() => {
    if (onlyCommentId) scrollToComment(onlyCommentId);
  }, [onlyCommentId, scrollToComment]);

  // Comments whose replies were opened by replying to them. Duplicates do no harm because the list
  // is only searched. The comment named by `params.commentId` is expanded without being in here,
  // but a flagged one isn't.
  const [expandedCommentIds, setExpandedCommentIds] = useState<readonly string[]>([]);
  // A reply is passed on together with the id of the comment it belongs to, while a comment is
  // passed as it is.
  const showMenu = useLatestCallback((comment: PostComment, reply?: CommentReply) =>
    showPostActionSheet(reply ? {...reply, commentId: comment.id} : comment),
  );
  const reply = useLatestCallback(({id, data}: PostComment) => {
    // Sending clears the draft, including the comment it replies to.
    if (isSending) return;
    // With a single comment, the field already gets its target through `onlyComment`, so the draft
    // is left alone.
    if (!commentId) draft.replyTo({id, name: data?.author?.name ?? ''});
    input.current?.focus();
    // The scrolling helper is told whether this is the last comment: with three comments, that is
    // position 2.
    const position = comments.findIndex(comment => comment.id === id);
    scrollToReplyTarget(id, position === comments.length - 1);
  });

  // An empty list proves a deletion only after loading has succeeded. Without `isLoaded`, the
  // comment would be reported as deleted during the first load, and the feed's preview would be
  // reloaded for nothing. A deleted post is excluded because it has its own message.
  const isCommentDeleted = !isPostDeleted && commentId !== undefined && isLoaded && comments.length === 0;
  // This has to stay above the early returns, as React needs the same hooks to run on every
  // render.
  useRemoveMissingFromFeed({postId, clientGroupId, isPostDeleted, isCommentDeleted});
  // Created once here because both the deleted-post layout and the normal one show it. After a
  // reply is sent, `onReplied` expands that comment so its replies are shown. A deleted comment is
  // no longer offered as the target.
  const commentInput = (
    <GroupPostScreenCommentInput
      clientGroupId={clientGroupId}
      postId={postId}
      draft={draft}
      onlyComment={
        commentId && !isCommentDeleted ? {id: commentId, name: comments[0]?.data?.author?.name ?? ''} : undefined
      }
      innerRef={input}
      scrollToEnd={scrollToEnd}
      onReplied={id => setExpandedCommentIds(ids => [...ids, id])}
      isMissing={isPostDeleted || isCommentDeleted}
    />
  );

  // Checked before the error screen, since a deleted post may also leave `post` empty and should
  // get its own message instead of a retry.
  if (isPostDeleted) {
    return (
      <YStack f={1} bg="$surfacePrimary" pb={bottom}>
        <StatusBar style="dark" />
        <YStack f={1} ai="center" jc="center" p="$24">
          <Text color="$textSecondary" ta="center">
            {t('post_not_found')}
          </Text>
        </YStack>
        {commentInput}
      </YStack>
    );
  }
  // The full-screen error is kept for when there is no post to show and nothing is loading. During
  // a retry `isRefreshing` is true, so the skeleton returns. If a post is available but its
  // comments failed, the smaller alert under it appears instead.
  if (!post && !isFirstLoad && !query.isRefreshing)
    return <ErrorScreen error={query.error} module="GroupPostScreen" onPressRetry={() => void query.refresh()} />;

  // The post and the button for older comments share one `View`, which makes them child 0 of the
  // scroll view. `minIndexForVisible: 1` skips that child and anchors the position to the
  // comments. Adding or splitting children above the comments would shift this index.
  // `collapsable={false}` keeps each row as a native view on Android, so its ref can be measured.
  return (
    <YStack f={1} bg="$surfacePrimary" pb={bottom}>
      <StatusBar style="dark" />
      <ScrollView
        {...scrollerProps}
        ref={scroller}
        testID="GroupPostScreenList"
        keyboardShouldPersistTaps="handled"
        // Keep the scroll position when older comments are inserted above.
        maintainVisibleContentPosition={isLoaded && comments.length > 0 ? {minIndexForVisible: 1} : undefined}
        refreshControl={<RefreshControl refreshing={query.isRefreshing} onRefresh={() => void query.refresh()} />}
      >
        <View>
          {post ? (
            <>
              <Stack accessible={false} tabIndex={-1} onLongPress={showPostMenu}>
                <GroupPostContent
                  post={post}
                  clientGroupId={clientGroupId}
                  isPinned={Boolean(post.pinnedAt)}
                  isFlagged={isPostFlagged}
                />
              </Stack>
              <Separator mt="$12" />
              <GroupPostActionButtons post={post} />
              <Separator />
            </>
          ) : (
            <PostContentSkeleton withImage />
          )}
          {hasOlder && !isFirstLoad && (
            <Button
              colorVariant="ghost"
              size="sm"
              alignSelf="flex-start"
              m="$4"
              startComponent={<Button.Icon name="ChevronUpIcon" />}
              text={t('show_older_comments')}
              loading={isLoadingOlder}
              onPress={query.showOlder}
            />
          )}
        </View>
        {comments.map(comment => (
          <View key={comment.id} ref={getRowRef(comment.id)} collapsable={false}>
            <GroupPostScreenComment
              comment={comment}
              isFlagged={comment.id === flaggedCommentId}
              showReplies={comment.id === params.commentId || expandedCommentIds.includes(comment.id)}
              onCommentSelect={showMenu}
              onReplyCreate={reply}
            />
            <Separator />
          </View>
        ))}
        {isFirstLoad && !isLoaded ? (
          <GroupPostCommentSkeletonGroup amount={comments.length > 0 ? 1 : 3} />
        ) : !isLoaded ? (
          <RetryAlert m="$16" onRetry={query.refresh} />
        ) : commentId ? (
          <>
            {isCommentDeleted && (
              <Text color="$textSecondary" ta="center" mt="$24" mx="$16">
                {t('comment_not_found')}
              </Text>
            )}
            <AllCommentsButton />
          </>
        ) : (
          comments.length === 0 && <GroupPostScreenCommentsEmpty />
        )}
      </ScrollView>
      {commentInput}
    </YStack>
  );
}

/**
 * Opens the same route without either comment id, which selects the mode with all comments.
 */
function AllCommentsButton() {
  const {postId, clientGroupId} = useParams('GroupPostScreen');
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const navigation = useNavigation();
  const showAll = () => navigation.navigate('GroupPostScreen', {postId, clientGroupId});
  return <Button colorVariant="secondary" m="$16" text={t('show_all_comments')} onPress={showAll} />;
}

/** Removes deleted posts and comments from the feed as soon as this screen detects them. */
function useRemoveMissingFromFeed({postId, clientGroupId, isPostDeleted, isCommentDeleted}: MissingEntries) {
  const client = useApolloClient();
  // The two effects are separate because they react to different flags. Each does nothing until
  // its flag turns true, then acts once for as long as its dependencies stay the same.
  useEffect(() => {
    if (isPostDeleted) removePostFromFeeds(client.cache, clientGroupId, postId);
  }, [client, clientGroupId, postId, isPostDeleted]);
  useEffect(() => {
    if (isCommentDeleted) void reloadCommentPreview(client, postId);
  }, [client, postId, isCommentDeleted]);
}

/**
 * The two flags are never both true, because the screen reports a deleted comment only while the
 * post still exists.
 */
interface MissingEntries {
  postId: string;
  clientGroupId: string;
  isPostDeleted: boolean;
  isCommentDeleted: boolean;
}

function useScreenDraft(postId: string, commentId: string | undefined) {
  const navigation = useNavigation();
  const draft = useConst(() => openCommentDraft(postId, commentId));
  // `addListener` returns its unsubscribe function, which the effect passes on as its cleanup.
  // `beforeRemove` fires when the screen leaves the stack, not when another covers it, so a draft
  // survives opening a further screen. The method is passed unbound, so it can't rely on `this`.
  useEffect(() => navigation.addListener('beforeRemove', draft.discardIfEmpty), [navigation, draft]);
  return draft;
}
