/*
 * Seeds coach stories for the demo store and lets the API list, post, archive and count views of
 * them. createStoryData builds one flat list for the coaches it is given; the resolvers then read
 * and change that same list in place, with coachId tying a story to its coach. Expiry is checked
 * only when a coach's stories are read, so an expired story stays in the list but is no longer
 * returned.
 */
import {findOrThrow, removeOrThrow, requireCoach} from '../access';
import {daysAgo, minutesAgo, now, time} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import {imageFile} from '../pictures';
import type {Coach, CoachStory, File, Resolvers} from '../resolverTypes.generated';

interface Story extends CoachStory {
  coachId: string;
}

interface StoryData {
  stories: Story[];
}

const video = (id: string, more: Partial<File> = {}): File => ({
  id,
  name: id,
  mimeType: 'video/mp4',
  kind: 'video',
  createdAt: minutesAgo(60),
  ...more,
});

/**
 * Position sets age and views: the first story is 70 minutes old with 14 views, the sixth 720
 * minutes with 9. Ids come from the coach id and the text, so the texts must differ within this
 * list.
 */
const createStories = (coachId: string): Story[] =>
  (
    [
      ['Monday mindset', imageFile('landscape', 'Monday mindset'), null],
      ['My lunch today', imageFile('meal', 'My lunch today'), null],
      ['Ten minutes at home', imageFile('workout', 'Ten minutes at home'), 'Workouts'],
      ['Batch cooking', imageFile('meal', 'Batch cooking'), 'Recipes'],
      ['Hips stay level', video('push-up.mp4'), 'Workouts'],
      // Hidden from clients until it is converted.
      ['Fresh from the gym', video('bench-press.mp4', {convertedVersion: null}), null],
    ] as const
  ).map(([text, file, category], index) => ({
    id: stableId(`story ${coachId} ${text}`),
    coachId,
    file,
    category,
    isPermanent: !!category,
    content: {text, textTransform: {position: {x: -90, y: -140}, rotation: -0.08, scale: 1.2}},
    createdAt: minutesAgo(70 + index * 130),
    expiresAt: category ? null : daysAgo(-1),
    numberOfViews: 14 - index,
  }));

export const createStoryData = (coaches: Coach[]): StoryData => ({
  stories: coaches.flatMap(({id}) => createStories(id)),
});

const resolvers: Resolvers = {
  Coach: {
    stories: ({id}, _, {store}) =>
      store.stories.filter(story => story.coachId === id && (story.isPermanent || time(story.expiresAt) > Date.now())),
  },
  Mutation: {
    coachStoryCreate: (_, {input: {fileSecret, category, isPermanent, content}}, context) => {
      // The owner is taken from the context, so the input can't choose another coach.
      const {id: coachId} = requireCoach(context);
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
      // Goes to the front, so it is listed before the seeded stories.
      context.store.stories.unshift(coachStory);
      return {coachStory};
    },
    coachStoryArchive: (_, {id}, context) => {
      requireCoach(context);
      return !!removeOrThrow(context.store.stories, id, 'story');
    },
    coachStoryMarkAsViewed: (_, {id}, context) => {
      const story = findOrThrow(context.store.stories, id, 'story');
      // A missing count is treated as 0.
      story.numberOfViews = (story.numberOfViews ?? 0) + 1;
      return true;
    },
  },
};

export const stories: DemoFeature = {resolvers, widgets: ['coachStories']};
