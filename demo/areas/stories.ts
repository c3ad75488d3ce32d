/*
 * Keeps the coaches' stories in one shared list and shows each coach's own by coachId. A story is
 * either permanent, with no expiry, or disappears once its expiry has passed. Nothing deletes
 * expired stories; they are filtered out on reading and stay in the list until archived. New
 * stories go in front.
 */
import {asCoach, find, remove} from '../access';
import type {Area} from '../area';
import {idOf, newId} from '../ids';
import {daysAgo, minutesAgo, now, time} from '../moments';
import {picture} from '../pictures';
import type {Coach, CoachStory, Resolvers} from '../resolverTypes.generated';

interface Story extends CoachStory {
  coachId: string;
}

export interface StoryData {
  stories: Story[];
}

/**
 * Here the category decides: with one, a story is permanent and has no expiry; without, it expires
 * a day ahead. Ages grow by 130 minutes, so the four are 70, 200, 330 and 460 minutes old.
 */
const createStories = (coachId: string): Story[] =>
  (
    [
      ['Monday mindset', 'landscape', null],
      ['My lunch today', 'meal', null],
      ['Ten minutes at home', 'workout', 'Workouts'],
      ['Batch cooking', 'meal', 'Recipes'],
    ] as const
  ).map(([text, scene, category], index) => ({
    id: idOf(`story ${coachId} ${text}`),
    coachId,
    file: picture(scene, text),
    category,
    isPermanent: !!category,
    content: {text, textTransform: {position: {x: 0, y: -120}, rotation: -0.08, scale: 1.2}},
    createdAt: minutesAgo(70 + index * 130),
    expiresAt: category ? null : daysAgo(-1),
    numberOfViews: 14 - index,
  }));

export const createStoryData = (coaches: Coach[]): StoryData => ({
  stories: coaches.flatMap(({id}) => createStories(id)),
});

const resolvers: Resolvers = {
  Coach: {
    // Permanence is tested first, so the null expiry of a permanent story is never compared with
    // the clock.
    stories: ({id}, _, {store}) =>
      store.stories.filter(story => story.coachId === id && (story.isPermanent || time(story.expiresAt) > Date.now())),
  },
  Mutation: {
    coachStoryCreate: (_, {input: {fileSecret, category, isPermanent, content}}, context) => {
      const {id: coachId} = asCoach(context);
      // Unlike in the seeded stories, a category alone does not make this one permanent:
      // isPermanent must be sent, and null counts as false.
      const coachStory = {
        id: newId(),
        coachId,
        file: context.store.uploadedFile(fileSecret),
        category,
        isPermanent: isPermanent ?? false,
        content,
        createdAt: now(),
        expiresAt: isPermanent ? null : daysAgo(-1),
        numberOfViews: 0,
      };
      context.store.stories.unshift(coachStory);
      return {coachStory};
    },
    coachStoryArchive: (_, {id}, context) => {
      asCoach(context);
      return !!remove(context.store.stories, id, 'story');
    },
    coachStoryMarkAsViewed: (_, {id}, context) => {
      const story = find(context.store.stories, id, 'story');
      // Counts calls, not viewers, so the same person looking twice adds two. A missing count
      // starts at 0.
      story.numberOfViews = (story.numberOfViews ?? 0) + 1;
      return true;
    },
  },
};

export const stories: Area = {resolvers, shows: []};
