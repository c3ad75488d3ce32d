import type {ClientGroupPostReactionType} from '@/api/schemaTypes.generated';

export interface ReactionSummary {
  type: ClientGroupPostReactionType | null;
  count: number | null;
  /** The signed-in user is among them. */
  reacted?: boolean | null;
}

export function findReaction(reactions: readonly ReactionSummary[], type: ClientGroupPostReactionType) {
  const found = reactions.find(reaction => reaction.type === type);
  return {count: found?.count ?? 0, reacted: found?.reacted ?? false};
}

/** What the summaries will be once the user has given a reaction, or taken it back. */
export function toggleReaction(reactions: readonly ReactionSummary[], type: ClientGroupPostReactionType) {
  const {count, reacted} = findReaction(reactions, type);
  return [
    ...reactions.filter(reaction => reaction.type !== type),
    {type, count: Math.max(0, count + (reacted ? -1 : 1)), reacted: !reacted},
  ];
}
