/*
 * Registers the group screens on the app's stack and declares, for the whole program, which params
 * they take. Each component is loaded by a dynamic import wrapped in a getter, and the stack
 * receives the getter through `getComponent` instead of the component itself. The screens' `getId`
 * functions build an identity from the params, which decides whether navigating reaches a screen
 * already in the stack or adds another. `useGroupsScreens` has to be called during render, and its
 * result belongs among the children of the navigator whose `Stack` it was given.
 */
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import {useDeleteDiscardedPosts} from './creation/discardedPosts';

declare global {
  namespace ReactNavigation {
    // Merged into React Navigation's own interface, which types `navigate` everywhere. Each key
    // has to equal the `name` of a `Stack.Screen` below.
    interface RootParamList {
      /**
       * `groupName` is required because the header title is read straight from it, before any
       * group data has loaded.
       */
      GroupFeedScreen: {clientGroupId: string; groupName: string};
      /**
       * Only the post and the comment shown make up the screen's identity. Params that differ just
       * in `isPostFlagged`, `autoFocus` or `notificationPressedAt` lead to the same screen.
       */
      GroupPostScreen: {
        postId: string;
        clientGroupId: string;
        /** Shows only this comment with its replies. */
        commentId?: string;
        /** Shows only this reported comment, highlighted. */
        flaggedCommentId?: string;
        isPostFlagged?: boolean;
        /** Focuses the comment field. */
        autoFocus?: boolean;
        /** Changes with each tap on a notification, which triggers a refetch. */
        notificationPressedAt?: Date;
      };
      GroupPostCreateScreen: {clientGroupId: string; onPostCreated?: () => void};
      GroupInfoScreen: {clientGroupId: string};
      GroupPostReactionsScreen: {id: string; isComment?: boolean; loadingSkeletonsCount?: number};
      /**
       * The optional fields also accept null, so a caller can pass nullable values on without
       * converting them.
       */
      GroupInvitationScreen: {
        clientGroupId: string;
        groupName: string;
        groupDescription?: string | null;
        coachId?: string | null;
        coverPhotoUrl?: string | null;
        activeMembersCount?: number | null;
        invitedUsersCount?: number | null;
      };
    }
  }
}

/**
 * The path has to be a literal in each call, since the bundler resolves `import()` at build time.
 * The named export is then picked from the loaded module.
 */
const getGroupFeedScreen = lazyScreen(async () => (await import('./feed/GroupFeedScreen')).GroupFeedScreen);
const getGroupPostScreen = lazyScreen(async () => (await import('./post/GroupPostScreen')).GroupPostScreen);
const getGroupPostCreateScreen = lazyScreen(
  async () => (await import('./creation/GroupPostCreateScreen')).GroupPostCreateScreen,
);
const getGroupInfoScreen = lazyScreen(async () => (await import('./info/GroupInfoScreen')).GroupInfoScreen);
const getGroupPostReactionsScreen = lazyScreen(
  async () => (await import('./post/GroupPostReactionsScreen')).GroupPostReactionsScreen,
);
const getGroupInvitationScreen = lazyScreen(
  async () => (await import('./info/GroupInvitationScreen')).GroupInvitationScreen,
);

/**
 * A hook rather than a component, because a navigator accepts only screens, groups and fragments
 * as direct children.
 */
export function useGroupsScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  // For anyone else the invitation screen isn't registered, so navigating to it finds no route.
  const {isClient} = useUser();
  // Runs along with the navigator, so it doesn't depend on a group screen being opened.
  useDeleteDiscardedPosts();
  return (
    <>
      <Stack.Screen
        name="GroupFeedScreen"
        getComponent={getGroupFeedScreen}
        getId={({params}) => params.clientGroupId}
        options={({route}) => ({
          title: route.params.groupName,
          headerVariant: 'secondary',
          presentation: 'card',
          animation: 'slide_from_right',
          headerShadowVisible: false,
        })}
      />
      <Stack.Screen
        name="GroupPostScreen"
        getComponent={getGroupPostScreen}
        // A notification about another comment opens a new screen, so that the current draft stays.
        getId={({params}) => `${params.postId} ${params.flaggedCommentId ?? params.commentId ?? ''}`}
        options={{
          title: t('post'),
          headerVariant: 'secondary',
          presentation: 'card',
          animation: 'slide_from_right',
        }}
      />
      <Stack.Screen
        name="GroupPostCreateScreen"
        getComponent={getGroupPostCreateScreen}
        getId={({params}) => params.clientGroupId}
        options={{title: t('create_post'), headerVariant: 'secondary', presentation: 'modal'}}
      />
      <Stack.Screen
        name="GroupInfoScreen"
        getComponent={getGroupInfoScreen}
        getId={({params}) => params.clientGroupId}
        options={{
          title: t('group_info'),
          headerVariant: 'secondary',
          presentation: 'card',
          animation: 'slide_from_right',
        }}
      />
      <Stack.Screen
        name="GroupPostReactionsScreen"
        getComponent={getGroupPostReactionsScreen}
        getId={({params}) => params.id}
        options={{
          title: t('group_post_reactions'),
          headerVariant: 'secondary',
          presentation: 'card',
          animation: 'slide_from_right',
        }}
      />
      {isClient && (
        <Stack.Screen
          name="GroupInvitationScreen"
          getComponent={getGroupInvitationScreen}
          getId={({params}) => params.clientGroupId}
          options={({route}) => ({
            title: route.params.groupName,
            headerVariant: 'secondary',
            presentation: 'modal',
          })}
        />
      )}
    </>
  );
}
