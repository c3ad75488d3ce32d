/*
 * Lists the members who gave a high five to a post or a comment. The route's `isComment` flag is
 * used twice, as a query variable and to select which part of the result to show, and both uses
 * have to agree. The selected entry's high five summary then supplies the rows, with an empty list
 * when there is no such summary.
 */
import {useQuery} from '@apollo/client/react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import type {GroupMemberAvatar_ClientGroupMemberFragment} from '@/api/operations/groups/GroupPost.generated';
import {GroupPostReactionsScreen_ReactionSummaryDocument} from '@/api/operations/groups/GroupPostReactions.generated';
import {ClientGroupPostReactionType} from '@/api/schemaTypes.generated';
import {NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {QueryContent, StatusBar} from '@/shared/screen';
import {Skeleton, XStack, YStack} from '@/ui';
import {List} from '@/ui/layout/List';
import {Spacey} from '@/ui/messenger';

import {GroupMemberAvatar, GroupMemberName} from '../post-card';

export function GroupPostReactionsScreen() {
  // `ReactionButton` sets `isComment` for replies as well as comments. It also passes the count it
  // shows, so that the skeleton has as many rows as the list to come.
  const {id, isComment = false, loadingSkeletonsCount} = useParams('GroupPostReactionsScreen');
  const {bottom} = useSafeAreaInsets();
  const query = useQuery(GroupPostReactionsScreen_ReactionSummaryDocument, {variables: {id, isComment}});
  // The bottom inset is added to the list's own padding, so the last row can scroll clear of the
  // system bar: an inset of 34 gives 50.
  return (
    <YStack f={1} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <QueryContent
        query={query}
        select={({clientGroupPost, clientGroupPostComment}) => (isComment ? clientGroupPostComment : clientGroupPost)}
        skeleton={<GroupPostReactionsScreenSkeleton amount={loadingSkeletonsCount} />}
        whenMissing={<NotFoundScreen />}
        module="GroupPostReactionsScreen"
      >
        {({data}) => (
          <List
            data={data?.reactions?.find(({type}) => type === ClientGroupPostReactionType.HighFive)?.reactors ?? []}
            keyExtractor={member => member.id}
            renderItem={({item}) => <GroupPostReactor member={item} />}
            ItemSeparatorComponent={ItemSeparator}
            contentContainerStyle={{padding: 16, paddingBottom: 16 + bottom}}
          />
        )}
      </QueryContent>
    </YStack>
  );
}

/**
 * The name may shrink, so a long one stays within the row beside the avatar.
 */
const GroupPostReactor = ({member}: {member: GroupMemberAvatar_ClientGroupMemberFragment}) => (
  <XStack gap="$12" ai="center">
    <GroupMemberAvatar member={member} />
    <GroupMemberName name={member.name} variant="button1" fs={1} />
  </XStack>
);

/**
 * Defined outside the screen so that the list gets the same component type on each render and
 * doesn't remount its separators.
 */
const ItemSeparator = () => <Spacey amount={16} />;

/**
 * The default of 5 replaces only undefined. A null amount would produce no rows, which is why the
 * caller converts an unknown count to undefined. The index is a fine key because the rows are
 * identical and never reordered.
 */
const GroupPostReactionsScreenSkeleton = ({amount = 5}: {amount?: number}) => (
  <YStack p="$16" gap="$16" aria-busy>
    {Array.from({length: amount}, (_, index) => (
      <XStack key={index} gap="$12" ai="center">
        <Skeleton circular size={40} />
        <Skeleton width={140} height={16} borderRadius="$4" />
      </XStack>
    ))}
  </YStack>
);
