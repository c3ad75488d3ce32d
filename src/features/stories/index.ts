/*
 * Exposes the stories feature, loading the coach's row on demand with nothing in its place
 * meanwhile.
 */
import {lazyComponent} from '@/shared/navigation';

export {useStoriesScreens} from './screens';
export {StoriesWidget} from './widgets';

export const CoachStories = lazyComponent(async () => (await import('./coach/CoachStories')).CoachStories, {
  placeholder: null,
});
