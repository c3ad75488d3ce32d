/*
 * Declares the params of the story screens and adds the screens to a stack, loading the code of
 * each on demand. The viewer is registered for everyone, the creation screen just for coaches.
 */
import {useUser} from '@/core/login/UserContext';
import type {PickedMedia} from '@/shared/media';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import type {StoryGroup} from './storyGroups';

/**
 * Merged into React Navigation's global type, which is how `navigate` checks the params. A change
 * here affects the callers as well as the screens.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** Starts with the group called `name`. */
      StoryViewerScreen: {groups: StoryGroup[]; name: string};
      CreateStoryScreen: {
        media: PickedMedia;
        /** Names of the highlights that the story can be added to. */
        existingCategories: string[];
      };
    }
  }
}

export const getStoryViewerScreen = lazyScreen(
  async () => (await import('./viewer/StoryViewerScreen')).StoryViewerScreen,
);
const getCreateStoryScreen = lazyScreen(async () => (await import('./creation/CreateStoryScreen')).CreateStoryScreen);

/**
 * A hook that returns elements, not a component, because a navigator accepts screens, groups and
 * fragments as children but no custom components.
 */
export function useStoriesScreens({Stack}: {Stack: AppStack}) {
  const {isCoach} = useUser();
  return (
    <>
      <Stack.Screen
        name="StoryViewerScreen"
        getComponent={getStoryViewerScreen}
        options={{
          headerShown: false,
          presentation: 'transparentModal',
          animation: 'fade',
          contentStyle: {backgroundColor: 'transparent'},
        }}
      />
      {isCoach && (
        <Stack.Screen
          name="CreateStoryScreen"
          getComponent={getCreateStoryScreen}
          options={{headerShown: false, presentation: 'card'}}
        />
      )}
    </>
  );
}
