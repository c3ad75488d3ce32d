/*
 * Loads and lists the posts of one feed tab, page by page, and opens a post, its comment field or
 * a menu from a card. The filter flag selects the query variables, and also decides whether the
 * pinned post is moved to the top and whether notifications refresh the list. Once posts are
 * loaded, the group is marked as viewed up to the newest time among them. A long press stores the
 * post in state, which opens the menu shared by all cards.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import type {FlashListRef} from '@shopify/flash-list';
import {type Ref, useEffect, useMemo, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useUser} from '@/core/login/UserContext';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {ActionSheet} from '@/shared/action-sheet';
import {NotFoundScreen} from '@/shared/errors';
import {useParams, useRefreshOnReturn} from '@/shared/navigation';
import {NextPageRow, QueryContent, usePages} from '@/shared/screen';
import {List} from '@/ui/layout/List';

import {
  FEED_POSTS_DEFAULT_LIMIT,
  type FeedPost,
  getFeedVariables,
  getNewestTime,
  GROUP_FEED_QUERY,
  withPinnedFirst,
} from './feedLists';
import {FeedPostCard} from './FeedPostCard';
import {GroupFeedScreenEmpty} from './GroupFeedScreenEmpty';
import {GroupFeedSkeleton} from './GroupFeedSkeleton';
import {useGroupViewed} from './useGroupViewed';
import {usePostPin} from './usePostPin';

/**
 * Four pages. This limits only the automatic refresh; pulling the list down calls query.refetch
 * directly, whatever its length.
 */
const MAX_REFETCHED_POSTS = 4 * FEED_POSTS_DEFAULT_LIMIT;

interface GroupFeedScreenTabProps {
  ref?: Ref<FlashListRef<FeedPost>>;
  /** Only posts that the user participates in, by latest activity. */
  isParticipatingFilterOn: boolean;
}

export function GroupFeedScreenTab({ref, isParticipatingFilterOn}: GroupFeedScreenTabProps) {
  const {clientGroupId} = useParams('GroupFeedScreen');
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {markGroupAsViewed} = useGroupViewed(clientGroupId);
  const [selectedPost, setSelectedPost] = useState<FeedPost | null>(null);

  // Keeps the same object between renders until the group or the filter changes.
  const variables = useMemo(
    () => getFeedVariables(clientGroupId, isParticipatingFilterOn),
    [clientGroupId, isParticipatingFilterOn],
  );
  const query = useQuery(GROUP_FEED_QUERY, {variables});
  const pages = usePages(query, {
    items: ({clientGroup}) => clientGroup?.posts,
    // The next page starts after the posts that are already loaded: with 20 of them, the offset is
    // 20.
    next: ({length}) => ({offset: length}),
    pageSize: FEED_POSTS_DEFAULT_LIMIT,
    first: limit => ({limit}),
  });
  // Refetching would drop the later pages of a long list.
  const refresh = () => {
    // Counts the loaded posts before the pinned one is placed on top, so the pin doesn't affect
    // the limit.
    if (pages.items.length <= MAX_REFETCHED_POSTS) pages.reload();
  };
  // A notification must not reorder the conversations while the user reads them.
  useRefreshOnReturn(refresh, {onlyFromBackground: true, withNotifications: !isParticipatingFilterOn});
  const pinnedPost = query.data?.clientGroup?.pinnedPost;
  // The conversations keep the order in which they were loaded, because moving the pinned post up
  // would break the order by activity.
  const posts = useMemo(
    () => (isParticipatingFilterOn ? pages.items : withPinnedFirst(pages.items, pinnedPost)),
    [isParticipatingFilterOn, pages.items, pinnedPost],
  );

  // False during a first load, a refetch or after an error, and also when the answer contains no
  // group. This keeps a group from being marked as viewed before its posts are there.
  const isLoaded = query.networkStatus === NetworkStatus.ready && Boolean(query.data?.clientGroup);
  const newestAt = getNewestTime(posts);
  // Runs again when newestAt changes, so a post that arrives while the feed is open is marked too.
  useEffect(() => {
    if (isLoaded) markGroupAsViewed(newestAt);
  }, [isLoaded, markGroupAsViewed, newestAt]);

  const track = (action: string) => trackEvent({feature: 'Groups', action, pageOrScreen: 'GroupFeedScreen'});
  // Receives the post from the card instead of closing over it, so one function serves all rows.
  const openPost = useLatestCallback(({id}: FeedPost) => {
    track('PostPressed');
    navigation.navigate('GroupPostScreen', {postId: id, clientGroupId});
  });
  // Opens the same screen as openPost, but with autoFocus, and is tracked as a separate action.
  const writeComment = useLatestCallback(({id}: FeedPost) => {
    track('AddCommentPressed');
    navigation.navigate('GroupPostScreen', {postId: id, clientGroupId, autoFocus: true});
  });

  // extraData tells the list to draw its rows again when the pin changes. The conversations need
  // this, as their data can stay the same while isPinned differs. A failed pull to refresh is
  // caught to avoid an unhandled rejection; QueryContent gets the query and with it the error. The
  // menu is outside the list, so there is one for all rows.
  return (
    <>
      <QueryContent
        query={query}
        select={({clientGroup}) => clientGroup}
        skeleton={<GroupFeedSkeleton loading />}
        whenMissing={<NotFoundScreen />}
        module="GroupFeedScreen"
      >
        {() => (
          <List
            ref={ref}
            data={posts}
            keyExtractor={({id}) => id}
            renderItem={({item}) => (
              <FeedPostCard
                post={item}
                clientGroupId={clientGroupId}
                isPinned={item.id === pinnedPost?.id}
                onPress={openPost}
                onCommentPress={writeComment}
                onLongPress={setSelectedPost}
              />
            )}
            extraData={pinnedPost?.id}
            // Lets images load and get their size before they are visible.
            drawDistance={WINDOW_HEIGHT}
            refreshing={query.networkStatus === NetworkStatus.refetch}
            onRefresh={() => void query.refetch().catch(() => undefined)}
            onEndReached={pages.loadMore}
            onEndReachedThreshold={0.5}
            ListEmptyComponent={<GroupFeedScreenEmpty isParticipatingFilterOn={isParticipatingFilterOn} />}
            ListFooterComponent={
              <>
                {pages.hasFailed && <NextPageRow {...pages} isLoadingMore={false} />}
                <GroupFeedSkeleton fetchingMore={pages.isLoadingMore} />
              </>
            }
          />
        )}
      </QueryContent>
      <PostMenu post={selectedPost} pinnedPostId={pinnedPost?.id} onClose={() => setSelectedPost(null)} />
    </>
  );
}

interface PostMenuProps {
  post: FeedPost | null;
  pinnedPostId: string | undefined;
  onClose: () => void;
}

/**
 * Visible as long as a post is given. Copying is offered to all users, pinning only to coaches.
 */
function PostMenu({post, pinnedPostId, onClose}: PostMenuProps) {
  const {clientGroupId} = useParams('GroupFeedScreen');
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {isCoach} = useUser();
  const {pin, unpin} = usePostPin(clientGroupId);
  // The null check keeps a closed menu from counting as pinned.
  const isPinned = post !== null && post.id === pinnedPostId;
  // Closes the menu without waiting for the request.
  const changePin = () => {
    if (post) void (isPinned ? unpin(post.id) : pin(post.id));
    onClose();
  };
  return (
    <ActionSheet show={post !== null} onClose={onClose}>
      <ActionSheet.CopyItem textToCopy={post?.data?.body ?? null} onCopyEnd={onClose} />
      {isCoach && (
        <ActionSheet.Item
          icon={isPinned ? 'pin-off' : 'pin'}
          label={isPinned ? t('unpin_post') : t('pin_post')}
          onPress={changePin}
        />
      )}
    </ActionSheet>
  );
}
