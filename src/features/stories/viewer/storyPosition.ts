import {findUnseen} from '../seenStories';
import type {StoryGroup} from '../storyGroups';

/** The current group, and the current story in each group. */
interface StoryPosition {
  group: number;
  stories: readonly number[];
}

/** Starts each group at its first unseen story, or at the beginning if all have been seen. */
export const getStartPosition = (
  groups: readonly StoryGroup[],
  name: string,
  seen: readonly string[],
): StoryPosition => ({
  group: Math.max(
    0,
    groups.findIndex(group => group.name === name),
  ),
  stories: groups.map(group => Math.max(0, findUnseen(group, seen))),
});

/** Returns the position of the next or previous story, which may be in a neighboring group. Null after the last one. */
export function moveByStory(
  groups: readonly StoryGroup[],
  position: StoryPosition,
  step: 1 | -1,
): StoryPosition | null {
  const {group, stories} = position;
  const story = stories[group]! + step;
  if (groups[group]?.stories[story]) return {group, stories: stories.with(group, story)};
  return moveToGroup(groups, position, group + step);
}

export function moveToGroup(
  groups: readonly StoryGroup[],
  position: StoryPosition,
  group: number,
): StoryPosition | null {
  if (group < 0) return position;
  return groups[group] ? {...position, group} : null;
}
