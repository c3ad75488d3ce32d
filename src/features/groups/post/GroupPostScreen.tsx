import {useNavigation} from '@react-navigation/native';
import {useEffect, useRef} from 'react';
import {RefreshControl, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen, RetryAlert} from '@/shared/errors';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {Button, Separator, Stack, Text, YStack} from '@/ui';
import {SteadyScrollView} from '@/ui/layout/SteadyScrollView';

import {openCommentDraft} from '../comments/commentDraft';
import type {CommentReply, PostComment} from '../comments/commentLists';
import {GroupPostCommentSkeletonGroup} from '../comments/GroupPostCommentSkeleton';
import {GroupPostScreenComment} from '../comments/GroupPostScreenComment';
import {type CommentField, GroupPostScreenCommentInput} from '../comments/GroupPostScreenCommentInput';
import {GroupPostScreenCommentsEmpty} from '../comments/GroupPostScreenCommentsEmpty';
import {GroupPostActionButtons, GroupPostContent, PostContentSkeleton} from '../post-card';
import {isPostGone} from './isPostGone';
import {useActionSheet} from './useActionSheet';
import {usePostComments} from './usePostComments';
import {useScrolling} from './useScrolling';

/** By then the screen has slid in. */
const FOCUS_AFTER_MS = 500;

/** A post and what the group says to it, or one comment of it that a notification has told of. */
export function GroupPostScreen() {
  const params = useParams('GroupPostScreen');
  const {postId, clientGroupId, flaggedCommentId, isPostFlagged, autoFocus, notificationPressedAt} = params;
  const commentId = flaggedCommentId ?? params.commentId;
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const {bottom} = useSafeAreaInsets();
  const input = useRef<CommentField>(null);
  const {scroller, scrollerProps, keepRow, scrollToEnd, scrollToAnswered, scrollToComment} = useScrolling();
  const {post, comments, isLoaded, isFirstLoad, hasOlder, isLoadingOlder, ...query} = usePostComments({
    postId,
    commentId,
    notificationPressedAt,
  });
  const {showPostActionSheet} = useActionSheet(clientGroupId, postId);
  const draft = useDraftOfScreen(postId, commentId);

  const showPostMenu = () => post && showPostActionSheet(post);
  useHeaderButton('right', post && {icon: 'MoreIcon', label: tCommon('more'), onPress: showPostMenu});
  useEffect(() => {
    if (!autoFocus) return;
    const timer = setTimeout(() => input.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, [autoFocus]);

  // The picture of its post may fill the screen.
  const onlyCommentId = commentId && comments[0]?.id;
  useEffect(() => {
    if (onlyCommentId) scrollToComment(onlyCommentId);
  }, [onlyCommentId, scrollToComment]);

  const showMenu = useLatestCallback((comment: PostComment, reply?: CommentReply) =>
    showPostActionSheet(reply ? {...reply, commentId: comment.id} : comment),
  );
  const answer = useLatestCallback(({id, data}: PostComment) => {
    if (!commentId) draft.answer({id, name: data?.author?.name ?? ''});
    input.current?.focus();
    const place = comments.findIndex(comment => comment.id === id);
    scrollToAnswered(id, place === comments.length - 1);
  });

  if (isPostGone(query.error)) return <Missing text={t('post_not_found')} />;
  if (!post && !isFirstLoad && !query.isRefreshing)
    return <ErrorScreen error={query.error} module="GroupPostScreen" onPressRetry={() => void query.refresh()} />;

  const isCommentMissing = commentId !== undefined && isLoaded && comments.length === 0;
  return (
    <YStack f={1} bg="$surfacePrimary" pb={bottom}>
      <StatusBar style="dark" />
      <SteadyScrollView
        {...scrollerProps}
        ref={scroller}
        testID="GroupPostScreenList"
        steadyFrom={isLoaded && comments.length > 0 ? 1 : undefined}
        refreshControl={<RefreshControl refreshing={query.isRefreshing} onRefresh={() => void query.refresh()} />}
      >
        <View>
          {post ? (
            <>
              <Stack onLongPress={showPostMenu}>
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
          <View key={comment.id} ref={keepRow(comment.id)} collapsable={false}>
            <GroupPostScreenComment
              comment={comment}
              isFlagged={comment.id === flaggedCommentId}
              showReplies={comment.id === params.commentId}
              onCommentSelect={showMenu}
              onReplyCreate={answer}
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
            {isCommentMissing && (
              <Text color="$textSecondary" ta="center" mt="$24" mx="$16">
                {t('comment_not_found')}
              </Text>
            )}
            <AllCommentsButton />
          </>
        ) : (
          comments.length === 0 && <GroupPostScreenCommentsEmpty />
        )}
      </SteadyScrollView>
      {!isCommentMissing && (
        <GroupPostScreenCommentInput
          clientGroupId={clientGroupId}
          postId={postId}
          draft={draft}
          onlyComment={commentId ? {id: commentId, name: comments[0]?.data?.author?.name ?? ''} : undefined}
          innerRef={input}
          scrollToEnd={scrollToEnd}
        />
      )}
    </YStack>
  );
}

/** Leads from one comment to the whole conversation. */
function AllCommentsButton() {
  const {postId, clientGroupId} = useParams('GroupPostScreen');
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const navigation = useNavigation();
  const showAll = () => navigation.navigate('GroupPostScreen', {postId, clientGroupId});
  return <Button colorVariant="secondary" m="$16" text={t('show_all_comments')} onPress={showAll} />;
}

/** What is half written waits while something else is open above, and goes with its own screen. */
function useDraftOfScreen(postId: string, commentId: string | undefined) {
  const navigation = useNavigation();
  const draft = useConst(() => openCommentDraft(postId, commentId));
  useEffect(() => navigation.addListener('beforeRemove', draft.close), [navigation, draft]);
  return draft;
}

const Missing = ({text}: {text: string}) => (
  <YStack f={1} bg="$surfacePrimary" ai="center" jc="center" p="$24">
    <StatusBar style="dark" />
    <Text color="$textSecondary" ta="center">
      {text}
    </Text>
  </YStack>
);
