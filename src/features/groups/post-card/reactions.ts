import type {ClientGroupPostReactionType} from '@/api/schemaTypes.generated';

export interface ReactionSummary {
  type: ClientGroupPostReactionType | null;
  count: number | null;
  /** The current user has reacted. */
  reacted?: boolean | null;
}

type Reactions = readonly ReactionSummary[] | null | undefined;

/** `count` is null if it failed to load. */
export function findReaction(reactions: Reactions, type: ClientGroupPostReactionType) {
  const found = reactions?.find(reaction => reaction.type === type);
  return {count: reactions && !found ? 0 : (found?.count ?? null), reacted: found?.reacted ?? false};
}

/** Returns the reactions after the user adds or removes one. */
export function toggleReaction(reactions: Reactions, type: ClientGroupPostReactionType) {
  const {count, reacted} = findReaction(reactions, type);
  return [
    ...(reactions ?? []).filter(reaction => reaction.type !== type),
    {type, count: count === null ? null : Math.max(0, count + (reacted ? -1 : 1)), reacted: !reacted},
  ];
}
