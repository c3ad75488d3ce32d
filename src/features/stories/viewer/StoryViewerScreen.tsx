/*
 * Hosts the full-screen viewer and owns its two pieces of state: the position, and whether the
 * user or a deletion has paused it. Taps, keys, swipes and the end of a story all turn into a new
 * position, or into closing the screen if there is none. The groups come with the navigation
 * parameters, and the neighboring ones are rendered as well but neither play nor count as current.
 * Each story that appears is marked as seen, and views by clients are also sent to the server.
 */
import {useApolloClient} from '@apollo/client/react';
import {useIsFocused, useNavigation} from '@react-navigation/native';
import {useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {StoriesWidget_ViewMutationDocument} from '@/api/operations/stories/Stories.generated';
import {useUser} from '@/core/login/UserContext';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useIsAppActive} from '@/core/useAppStateEffect';
import {useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {OpeningPressGuard} from '@/ui/overlays/doublePress';
import {useHasOpenOverlay} from '@/ui/overlays/openOverlays';

import {markStorySeen, seenStories} from '../seenStories';
import {CoachOverlay} from './CoachOverlay';
import {StoryPage} from './StoryPage';
import {getStartPosition, moveByStory, moveToGroup} from './storyPosition';
import {SwipeablePages} from './SwipeablePages';
import {useInertBackground} from './useInertBackground';
import {useViewerKeys} from './useViewerKeys';

export function StoryViewerScreen() {
  const {groups, name} = useParams('StoryViewerScreen');
  const navigation = useNavigation();
  const client = useApolloClient();
  const {isCoach} = useUser();
  // The initializer runs once, so stories marked as seen while the viewer is open don't move the
  // starting point.
  const [position, setPosition] = useState(() => getStartPosition(groups, name, seenStories().read()));
  const [isPaused, setIsPaused] = useState(false);
  const isFocused = useIsFocused();
  const isAppActive = useIsAppActive();
  const isCovered = useHasOpenOverlay();
  // Derived rather than stored, so a story resumes by itself when the app returns or an overlay
  // closes, unless it is still paused.
  const isPlaying = isFocused && isAppActive && !isCovered && !isPaused;

  const close = () => {
    // The last tap can coincide with the end of the story.
    if (navigation.isFocused()) navigation.goBack();
  };
  // Null stands for no further story, as `moveByStory` returns after the last one, and closes the
  // viewer.
  const goTo = (next: typeof position | null) => (next ? setPosition(next) : close());
  const step = useLatestCallback((by: 1 | -1) => goTo(moveByStory(groups, position, by)));
  useViewerKeys({onStep: step, onClose: close});
  const screen = useRef<View>(null);
  useInertBackground(screen);

  const handleShown = useLatestCallback((id: string) => {
    markStorySeen(id);
    // Coaches have their stories marked as seen too, but their own visits don't add to the number
    // of views.
    if (isCoach) return;
    // A lost view isn't worth an error message.
    client.mutate({mutation: StoriesWidget_ViewMutationDocument, variables: {id}}).catch(() => undefined);
  });

  // `position.stories` holds an index for each group, so a group keeps its place while another is
  // on screen.
  const shown = groups[position.group]?.stories[position.stories[position.group]!];
  return (
    <View ref={screen} style={StyleSheet.absoluteFill}>
      <StatusBar style="light" />
      <SwipeablePages
        page={position.group}
        count={groups.length}
        onPageChange={group => goTo(moveToGroup(groups, position, group))}
        onPauseChange={setIsPaused}
        onClose={close}
        renderPage={group => (
          <StoryPage
            group={groups[group]!}
            position={position.stories[group]!}
            isCurrent={group === position.group}
            isPlaying={isPlaying && group === position.group}
            onShown={handleShown}
            onStep={step}
            onPauseChange={setIsPaused}
            onClose={close}
            overlay={
              isCoach && group === position.group && shown && <CoachOverlay story={shown} onPauseChange={setIsPaused} />
            }
          />
        )}
      />
      <OpeningPressGuard />
    </View>
  );
}
