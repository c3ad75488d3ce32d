/*
 * Shows the feed of a group in two tabs, all posts and the user's conversations, with buttons for
 * the group info and a new post. The screen owns the tab index and a ref to each list, which it
 * uses to scroll after a post was created. Each tab loads its own posts, while the badges come
 * from counts read from the cache on the first render.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import type {FlashListRef} from '@shopify/flash-list';
import {useEffect, useMemo, useRef, useState} from 'react';

import {GroupFeedScreen_CountsDocument} from '@/api/operations/groups/GroupFeed.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {FloatingActionButton, StatusBar} from '@/shared/screen';
import {Stack, Tabs} from '@/ui';

import type {FeedPost} from './feedLists';
import {GroupFeedScreenTab} from './GroupFeedScreenTab';
import {useGroupViewed} from './useGroupViewed';

export function GroupFeedScreen() {
  const {clientGroupId} = useParams('GroupFeedScreen');
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {resetNewPostsCount, resetPostsWithNewActivitiesCount} = useGroupViewed(clientGroupId);
  const newContent = useNewContent(clientGroupId);
  const [index, setIndex] = useState(0);
  // The tab view mounts both pages. Don't load the second one until it is opened.
  const [hasOpenedConversations, setHasOpenedConversations] = useState(false);
  // Setting state during rendering makes React render again at once, and the condition keeps that
  // from repeating. The flag never returns to false, so the conversations stay in place when the
  // user goes back to the posts.
  if (index === 1 && !hasOpenedConversations) setHasOpenedConversations(true);
  const posts = useRef<FlashListRef<FeedPost>>(null);
  const conversations = useRef<FlashListRef<FeedPost>>(null);

  const track = (action: string) => trackEvent({feature: 'Groups', action, pageOrScreen: 'GroupFeedScreen'});
  useHeaderButton('right', {
    icon: 'InfoIcon',
    label: t('group_info'),
    onPress: () => {
      track('GroupInfoPressed');
      navigation.navigate('GroupInfoScreen', {clientGroupId});
    },
  });
  // addListener returns its unsubscribe function, which serves as the cleanup of the effect.
  useEffect(() => navigation.addListener('beforeRemove', resetNewPostsCount), [navigation, resetNewPostsCount]);

  // Resets both counts whichever tab is opened. The badges don't react to this, since newContent
  // keeps its first value.
  const changeTab = (next: number) => {
    setIndex(next);
    resetNewPostsCount();
    resetPostsWithNewActivitiesCount();
  };
  const createPost = () => {
    track('CreatePostPressed');
    navigation.navigate('GroupPostCreateScreen', {
      clientGroupId,
      // Runs when the create screen reports a new post, and switches to the tab that lists all
      // posts. The conversations ref is still null if that tab was never opened, hence the
      // optional call.
      onPostCreated: () => {
        setIndex(0);
        conversations.current?.scrollToTop();
        // Scroll past the pinned post, which can fill the screen.
        const newest = posts.current?.props.data?.findIndex(({pinnedAt}) => !pinnedAt) ?? 0;
        // With the pinned post at index 0, the first unpinned one is at 1. If there is none,
        // findIndex gives -1, which Math.max turns into 0.
        void posts.current?.scrollToIndex({index: Math.max(0, newest), animated: true});
      },
    });
  };

  const routes = useMemo(
    () => [
      {
        key: 'posts',
        title: t('posts'),
        hasNewContent: newContent.hasPosts,
        component: <GroupFeedScreenTab ref={posts} isParticipatingFilterOn={false} />,
      },
      {
        key: 'yourConversations',
        title: t('your_conversations'),
        hasNewContent: newContent.hasActivities,
        component: hasOpenedConversations && <GroupFeedScreenTab ref={conversations} isParticipatingFilterOn />,
      },
    ],
    [t, newContent, hasOpenedConversations],
  );
  return (
    <Stack f={1} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <Tabs index={index} routes={routes} onIndexChange={changeTab} />
      <FloatingActionButton aria-label={t('create_post')} onPress={createPost} />
    </Stack>
  );
}

/**
 * New content since the last visit, from the cached group list. Read once, so the badges stay while the feed is open.
 */
function useNewContent(clientGroupId: string) {
  const {cache} = useApolloClient();
  return useConst(() => {
    // readQuery doesn't use the network and returns null if the counts aren't cached. Both flags
    // are false then.
    const group = cache.readQuery({query: GroupFeedScreen_CountsDocument, variables: {clientGroupId}})?.clientGroup;
    return {
      hasPosts: (group?.newPostsCount ?? 0) > 0,
      hasActivities: (group?.postsWithNewActivitiesCount ?? 0) > 0,
    };
  });
}
