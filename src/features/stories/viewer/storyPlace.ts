import {findUnseen} from '../seenStories';
import type {StoryGroup} from '../storyGroups';

/** Where the viewer stands: in each group at one of its stories. */
interface StoryPlace {
  group: number;
  stories: readonly number[];
}

/** Each group goes on after what was seen, and begins anew once all of it was. */
export const getStart = (groups: readonly StoryGroup[], name: string, seen: readonly string[]): StoryPlace => ({
  group: Math.max(
    0,
    groups.findIndex(group => group.name === name),
  ),
  stories: groups.map(group => Math.max(0, findUnseen(group, seen))),
});

/** The next story, or the one before, in the group beside where this one ends. Null after the last of all. */
export function moveByStory(groups: readonly StoryGroup[], place: StoryPlace, step: 1 | -1): StoryPlace | null {
  const {group, stories} = place;
  const story = stories[group]! + step;
  if (groups[group]?.stories[story]) return {group, stories: stories.with(group, story)};
  return moveToGroup(groups, place, group + step);
}

export function moveToGroup(groups: readonly StoryGroup[], place: StoryPlace, group: number): StoryPlace | null {
  if (group < 0) return place;
  return groups[group] ? {...place, group} : null;
}
