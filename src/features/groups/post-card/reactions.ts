import type {ClientGroupPostReactionType} from '@/api/schemaTypes.generated';

export interface ReactionSummary {
  type: ClientGroupPostReactionType | null;
  count: number | null;
  /** The signed-in user is among them. */
  reacted?: boolean | null;
}

type Reactions = readonly ReactionSummary[] | null | undefined;

/** The count is null when nobody knows it, because it has failed. */
export function findReaction(reactions: Reactions, type: ClientGroupPostReactionType) {
  const found = reactions?.find(reaction => reaction.type === type);
  return {count: reactions && !found ? 0 : (found?.count ?? null), reacted: found?.reacted ?? false};
}

/** What the summaries will be once the user has given a reaction, or taken it back. */
export function toggleReaction(reactions: Reactions, type: ClientGroupPostReactionType) {
  const {count, reacted} = findReaction(reactions, type);
  return [
    ...(reactions ?? []).filter(reaction => reaction.type !== type),
    {type, count: count === null ? null : Math.max(0, count + (reacted ? -1 : 1)), reacted: !reacted},
  ];
}
