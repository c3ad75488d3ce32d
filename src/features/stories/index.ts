import {lazyComponent} from '@/shared/navigation';

export {useStoriesScreens} from './screens';
export {StoriesWidget} from './widgets';

/** For the top of the coach's Live tab: the coach's stories, under their title, led by the button that makes a new one. */
export const CoachStories = lazyComponent(async () => (await import('./coach/CoachStories')).CoachStories, {
  placeholder: null,
});
