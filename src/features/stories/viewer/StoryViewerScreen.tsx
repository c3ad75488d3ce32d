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
import {useHasOpenOverlay} from '@/ui/overlays/layers';

import {markStorySeen, seenStories} from '../seenStories';
import {CoachOverlay} from './CoachOverlay';
import {StoryPage} from './StoryPage';
import {getStart, moveByStory, moveToGroup} from './storyPlace';
import {SwipedPages} from './SwipedPages';
import {useInertBackground} from './useInertBackground';
import {useViewerKeys} from './useViewerKeys';

/** Plays stories over the whole screen, one after the other. Clients and coaches see the same. */
export function StoryViewerScreen() {
  const {groups, name} = useParams('StoryViewerScreen');
  const navigation = useNavigation();
  const client = useApolloClient();
  const {isCoach} = useUser();
  const [place, setPlace] = useState(() => getStart(groups, name, seenStories().read()));
  const [isHeld, setIsHeld] = useState(false);
  const isInFront = useIsFocused();
  const isAppActive = useIsAppActive();
  const isCovered = useHasOpenOverlay();
  const isPlaying = isInFront && isAppActive && !isCovered && !isHeld;

  const close = () => {
    // A last press may come together with the story's end.
    if (navigation.isFocused()) navigation.goBack();
  };
  const goTo = (next: typeof place | null) => (next ? setPlace(next) : close());
  const step = useLatestCallback((by: 1 | -1) => goTo(moveByStory(groups, place, by)));
  useViewerKeys({onStep: step, onClose: close});
  const screen = useRef<View>(null);
  useInertBackground(screen);

  const noteShown = useLatestCallback((id: string) => {
    markStorySeen(id);
    if (isCoach) return;
    // The coach counts the views. One that is lost is worth no message.
    client.mutate({mutation: StoriesWidget_ViewMutationDocument, variables: {id}}).catch(() => undefined);
  });

  const shown = groups[place.group]?.stories[place.stories[place.group]!];
  return (
    <View ref={screen} style={StyleSheet.absoluteFill}>
      <StatusBar style="light" />
      <SwipedPages
        page={place.group}
        count={groups.length}
        onPageChange={group => goTo(moveToGroup(groups, place, group))}
        onHold={setIsHeld}
        onClose={close}
        renderPage={group => (
          <StoryPage
            group={groups[group]!}
            position={place.stories[group]!}
            isCurrent={group === place.group}
            isPlaying={isPlaying && group === place.group}
            onShown={noteShown}
            onStep={step}
            onHold={setIsHeld}
            onClose={close}
            overlay={isCoach && group === place.group && shown && <CoachOverlay story={shown} onHold={setIsHeld} />}
          />
        )}
      />
      <OpeningPressGuard />
    </View>
  );
}
