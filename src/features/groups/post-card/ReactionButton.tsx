/*
 * Shows a reaction's count and toggles the user's own reaction. A tap passes through two
 * optimistic layers: local state changes the button at once, then a deferred mutation writes the
 * same expected result to the Apollo cache. The local layer is dropped as soon as the `reactions`
 * prop changes, so the cache has the last word, whether the request succeeds or is rolled back.
 * Posts, comments and replies share all of this and differ only in the mutation they send.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {GroupFeedScreen_ListPostsDocument} from '@/api/operations/groups/GroupFeed.generated';
import {
  GroupPostReaction_ReactOnCommentDocument,
  GroupPostReaction_ReactOnCommentReplyDocument,
  GroupPostReaction_ReactOnPostDocument,
} from '@/api/operations/groups/GroupPostReactions.generated';
import {
  GroupPostScreen_PostDetailsDocument,
  UseCommentReplies_PostCommentReplyDocument,
} from '@/api/operations/groups/GroupPostScreen.generated';
import {ClientGroupPostReactionType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchActive} from '@/core/graphql/refetchActive';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {isNotFound} from '@/shared/errors';
import {Button} from '@/ui';

import {HighFiveIcon} from './HighFiveIcon';
import {findReaction, type ReactionSummary, toggleReaction} from './reactions';

type Target = 'post' | 'comment' | 'reply';

interface ReactionButtonProps {
  id: string;
  /**
   * Null or undefined means the reactions are unknown. The button then shows no number, whereas an
   * empty list counts as zero.
   */
  reactions: readonly ReactionSummary[] | null | undefined;
  postType: Target;
  type?: ClientGroupPostReactionType;
}

/** Toggles a high five. A long press shows everyone who has reacted. */
export function ReactionButton(props: ReactionButtonProps) {
  // List rows are recycled. Reset the state when the row shows another post.
  return <Reaction key={props.id} {...props} />;
}

function Reaction({id, reactions, postType, type = ClientGroupPostReactionType.HighFive}: ReactionButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const react = useReact(postType);
  // `before` is the prop as it was at the tap and is compared by identity. The local value
  // therefore lasts exactly as long as the parent keeps passing that same array.
  const [optimistic, setOptimistic] = useState<{before: typeof reactions; after: ReactionSummary[]}>();
  // Use the cached value again once it changes, including a rollback.
  if (optimistic && optimistic.before !== reactions) setOptimistic(undefined);
  const currentReactions = optimistic?.after ?? reactions;
  const {count, reacted} = findReaction(currentReactions, type);

  // Builds on what is shown, not on the prop, so a second tap before the cache changes undoes the
  // first. From a count of 4 without the user's reaction, the first tap gives 5 and sends `true`,
  // and the next gives 4 and sends `false`.
  const press = () => {
    const after = toggleReaction(currentReactions, type);
    setOptimistic({before: reactions, after});
    // Updating the cache re-renders the feed, which can be slow. Show the new state first.
    requestAnimationFrame(() => setTimeout(() => react(id, type, !reacted, after)));
    trackEvent({
      feature: 'Groups',
      action: 'ReactionPressed',
      pageOrScreen: 'GroupFeedScreen',
      customEventProperties: {source: postType},
    });
  };
  const showReactors = () => {
    // An unknown count is null, not 0, so the list still opens in that case. The screen then uses
    // its default number of skeleton rows.
    if (count === 0) return;
    navigation.navigate('GroupPostReactionsScreen', {
      id,
      isComment: postType !== 'post',
      loadingSkeletonsCount: count ?? undefined,
    });
  };

  const getLabel = () => {
    // The user is left out of the number: a count of 3 including the user is read out as 2 others.
    // An unknown count is taken as 1, which leaves no others and selects the label for the user
    // alone.
    const others = (count ?? 1) - 1;
    if (reacted && others > 0) return t('you_and_others_gave_a_high_five', {count: others});
    if (reacted) return t('you_and_others_gave_a_high_five_none');
    // Here the user hasn't reacted. Zero is a valid count for the label, so only null gets the
    // general text.
    return count === null ? t('group_post_reactions') : t('high_fives', {count});
  };
  return (
    <Button
      testID="ReactionButton"
      colorVariant="secondary"
      size="sm"
      minHeight={postType === 'post' ? 32 : 28}
      py={postType === 'post' ? '$4' : 2}
      hitSlop={10}
      aria-label={getLabel()}
      text={count ? formatLocaleNumber(count) : undefined}
      endComponent={<HighFiveIcon size={20} color={reacted ? 'gold' : 'grey'} />}
      onPress={press}
      onLongPress={showReactors}
    />
  );
}

/**
 * The queries to load again when a reaction fails because its target no longer exists. They cover
 * the feed, the post's details and the replies.
 */
const reactionQueries = [
  GroupFeedScreen_ListPostsDocument,
  GroupPostScreen_PostDetailsDocument,
  UseCommentReplies_PostCommentReplyDocument,
];

/** Updates the cache optimistically. On failure, the button reverts without an error message. */
function useReact(target: Target) {
  const client = useApolloClient();
  // `reacted` is the state to reach, not an instruction to flip, so sending the same request twice
  // asks for the same result. `expected` has to describe that same state, as it is what the cache
  // shows until the server answers.
  return (id: string, type: ClientGroupPostReactionType, reacted: boolean, expected: ReactionSummary[]) => {
    // The id and the `__typename` added in each branch let Apollo find the cached entry to update.
    // `reacted` may be missing in a summary, so it is filled in as `false`.
    const entry = {
      id,
      data: {
        __typename: 'ClientGroupPostData' as const,
        reactions: expected.map(reaction => ({
          __typename: 'ReactionSummary' as const,
          ...reaction,
          reacted: reaction.reacted ?? false,
        })),
      },
    };
    // Queue the requests, so that a retry can't undo the next tap.
    const context = {canRetry: true, queueKey: `reaction ${id}`};
    // Each target has its own mutation and payload type, while comments and replies both send
    // their id as `commentId`. The cases cover every `Target`, so a promise is always returned; a
    // new target needs a case here.
    const send = () => {
      switch (target) {
        case 'post':
          return client.mutate({
            mutation: GroupPostReaction_ReactOnPostDocument,
            variables: {input: {postId: id, type, reacted}},
            optimisticResponse: {
              clientGroupPostReact: {
                __typename: 'ClientGroupPostReactPayload',
                post: {__typename: 'ClientGroupPost', ...entry},
              },
            },
            context,
          });
        case 'comment':
          return client.mutate({
            mutation: GroupPostReaction_ReactOnCommentDocument,
            variables: {input: {commentId: id, type, reacted}},
            optimisticResponse: {
              clientGroupPostCommentReact: {
                __typename: 'ClientGroupPostCommentReactPayload',
                comment: {__typename: 'ClientGroupPostComment', ...entry},
              },
            },
            context,
          });
        case 'reply':
          return client.mutate({
            mutation: GroupPostReaction_ReactOnCommentReplyDocument,
            variables: {input: {commentId: id, type, reacted}},
            optimisticResponse: {
              clientGroupPostCommentReplyReact: {
                __typename: 'ClientGroupPostCommentReplyReactPayload',
                reply: {__typename: 'ClientGroupPostCommentReply', ...entry},
              },
            },
            context,
          });
      }
    };
    // Nothing awaits this promise, so the rejection has to be handled here. Apollo discards the
    // optimistic response on failure, which changes the prop and thereby resets the button.
    send().catch((error: unknown) => {
      console.warn(error);
      // It was deleted. Refetch to remove it everywhere.
      if (isNotFound(error)) void refetchActive(client, reactionQueries);
    });
  };
}
