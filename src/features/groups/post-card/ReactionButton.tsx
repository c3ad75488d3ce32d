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
  /** Of the post, comment or reply. */
  id: string;
  reactions: readonly ReactionSummary[] | null | undefined;
  postType: Target;
  type?: ClientGroupPostReactionType;
}

/** Gives a high five, or takes it back. A long press tells who else has given one. */
export function ReactionButton(props: ReactionButtonProps) {
  // The row of a list may come to show another post.
  return <Reaction key={props.id} {...props} />;
}

function Reaction({id, reactions, postType, type = ClientGroupPostReactionType.HighFive}: ReactionButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const react = useReact(postType);
  const [pressed, setPressed] = useState<{before: typeof reactions; after: ReactionSummary[]}>();
  // From then on the cache tells, also when it has turned back.
  if (pressed && pressed.before !== reactions) setPressed(undefined);
  const shown = pressed?.after ?? reactions;
  const {count, reacted} = findReaction(shown, type);

  const press = () => {
    const after = toggleReaction(shown, type);
    setPressed({before: reactions, after});
    // A long feed takes its time to follow the cache: the press shows before.
    requestAnimationFrame(() => setTimeout(() => react(id, type, !reacted, after)));
    trackEvent({
      feature: 'Groups',
      action: 'ReactionPressed',
      pageOrScreen: 'GroupFeedScreen',
      customEventProperties: {source: postType},
    });
  };
  const showReactors = () => {
    if (count === 0) return;
    navigation.navigate('GroupPostReactionsScreen', {
      id,
      isComment: postType !== 'post',
      loadingSkeletonsCount: count ?? undefined,
    });
  };

  const getLabel = () => {
    const others = (count ?? 1) - 1;
    if (reacted && others > 0) return t('you_and_others_gave_a_high_five', {count: others});
    if (reacted) return t('you_and_others_gave_a_high_five_none');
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

const shownIn = [
  GroupFeedScreen_ListPostsDocument,
  GroupPostScreen_PostDetailsDocument,
  UseCommentReplies_PostCommentReplyDocument,
];

/** Shows at once, wherever the entry is shown. When it fails, the button turns back without a word. */
function useReact(target: Target) {
  const client = useApolloClient();
  return (id: string, type: ClientGroupPostReactionType, reacted: boolean, expected: ReactionSummary[]) => {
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
    // Repeated for a lost answer, it must not undo the next press.
    const context = {canRetry: true, queueKey: `reaction ${id}`};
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
    send().catch((error: unknown) => {
      console.warn(error);
      // Somebody has deleted it: it goes from wherever it is shown.
      if (isNotFound(error)) void refetchActive(client, shownIn);
    });
  };
}
