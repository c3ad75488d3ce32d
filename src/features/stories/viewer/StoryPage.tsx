/*
 * Draws one group of stories: the current one, its preloaded neighbors, the press areas, the text
 * and the header. The position comes from the parent, and presses or the end of a story just ask
 * for a step through `onStep`. The current image or video writes to the shared `progress` value,
 * which the header's running bar reads, so the bar moves without rendering the page. The order of
 * the elements matters: text, header and overlay lie above the press areas and let touches through
 * where they have nothing to press.
 */
import {transparentize} from 'color2k';
import {formatDistance, min} from 'date-fns';
import type {ReactNode} from 'react';
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {type SharedValue, useAnimatedStyle, useSharedValue} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useNow} from '@/core/react/today';
import {useDateLocale, useMobileTranslation} from '@/i18n';
import {TopShade} from '@/shared/media';
import {IconButton, Image, Stack, Text, XStack} from '@/ui';
import {getCachedAssetUri} from '@/ui/display/assetCache';

import {StoryAvatar} from '../StoryAvatar';
import {getStoryFrame} from '../storyFrame';
import {type Story, type StoryGroup, TODAY} from '../storyGroups';
import {StoryText} from '../StoryText';
import {StoryImage} from './StoryImage';
import {StoryVideo} from './StoryVideo';

interface StoryPageProps {
  group: StoryGroup;
  /** Index of the current story. */
  position: number;
  /** False for the neighboring groups. */
  isCurrent: boolean;
  /**
   * Applies to the current story; the preloaded ones get false whatever this says.
   */
  isPlaying: boolean;
  /** Called with a story's id each time it becomes visible. */
  onShown: (id: string) => void;
  onStep: (step: 1 | -1) => void;
  onPauseChange: (isPaused: boolean) => void;
  onClose: () => void;
  /** Rendered on top of the story. */
  overlay?: ReactNode;
}

/**
 * A shorter press counts as a tap and steps. Once the long press has fired, releasing it doesn't
 * step any more.
 */
const HOLD_DELAY_MS = 200;

/** Also preloads the previous and next story. */
export function StoryPage({
  group,
  position,
  isCurrent,
  isPlaying,
  onShown,
  onStep,
  onPauseChange,
  onClose,
  overlay,
}: StoryPageProps) {
  const {stories} = group;
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const window = useWindowDimensions();
  const frame = getStoryFrame(window);
  // One value for the whole page. It is passed to the current story alone, so preloaded ones can't
  // move the bar.
  const progress = useSharedValue(0);
  const story = stories[position];
  // Tap on the left to go back, or elsewhere to continue. Hold to pause.
  const tapProps = {
    role: 'button',
    // Keyboards use the arrow keys.
    tabIndex: -1,
    delayLongPress: HOLD_DELAY_MS,
    onLongPress: () => onPauseChange(true),
    // Follows a short tap as well, where it merely repeats that nothing is paused.
    onPressOut: () => onPauseChange(false),
  } as const;
  return (
    <View style={styles.page}>
      {Boolean(story?.thumbnailUri) && <BlurredBackground uri={story!.thumbnailUri} />}
      {stories.slice(Math.max(0, position - 1), position + 2).map(near => {
        // The slice holds up to three stories: at position 0 the stories 0 and 1, at position 2
        // the stories 1, 2 and 3. `Math.max` matters at 0, as a start of -1 would count from the
        // end of the list. Keyed by id, a neighbor stays mounted when it becomes current, so what
        // it has loaded is kept.
        const Media = near.kind === 'video' ? StoryVideo : StoryImage;
        // Comparing by identity works because `slice` returns the same objects.
        const isCurrentStory = near === story;
        return (
          <View
            key={near.id}
            style={[styles.media, frame, !isCurrentStory && styles.preloaded]}
            aria-hidden={!isCurrentStory}
          >
            <Media
              story={near}
              isCurrent={isCurrentStory && isCurrent}
              isPlaying={isCurrentStory && isPlaying}
              progress={isCurrentStory ? progress : undefined}
              onShown={() => onShown(near.id)}
              onEnd={() => onStep(1)}
            />
          </View>
        );
      })}
      <XStack style={StyleSheet.absoluteFill}>
        <Pressable {...tapProps} aria-label={t('previous')} onPress={() => onStep(-1)} style={styles.back} />
        <Pressable {...tapProps} aria-label={t('next')} onPress={() => onStep(1)} style={styles.forward} />
      </XStack>
      <View style={[styles.media, frame]} pointerEvents="box-none">
        <StoryText
          content={story?.content ?? null}
          pressable={{
            ...tapProps,
            // The text covers the press areas and takes their taps, so it repeats their 1 to 2
            // split: on a window 390 wide, a tap left of 130 goes back.
            onPress: ({nativeEvent}) => onStep(nativeEvent.pageX < window.width / 3 ? -1 : 1),
          }}
        />
      </View>
      {story && <Header group={group} story={story} progress={progress} onClose={onClose} />}
      {overlay}
    </View>
  );
}

/** Fills the space around the story with its blurred image. */
const BlurredBackground = ({uri}: {uri: string}) => (
  <Image source={getCachedAssetUri(uri).uri} contentFit="cover" blurRadius={24} style={styles.blurredBackground} />
);

interface HeaderProps {
  group: StoryGroup;
  story: Story;
  progress: SharedValue<number>;
  onClose: () => void;
}

function Header({group, story, progress, onClose}: HeaderProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {dateLocale} = useDateLocale();
  const {top} = useSafeAreaInsets();
  // The post date is capped at this time. If the device's clock is behind the server's, a new
  // story would otherwise be announced as lying in the future.
  const now = useNow();
  // There is a bar for each story. With the third of four on screen, the first two bars are
  // filled, the third runs and the fourth stays empty.
  const {name, stories} = group;
  return (
    <Stack position="absolute" top={0} left={0} right={0} p="$8" pt={top + 8} gap="$8" pointerEvents="box-none">
      <TopShade />
      <XStack gap="$4" pointerEvents="none">
        {stories.map(({id}, index) => (
          <View key={id} style={styles.bar}>
            {index < stories.indexOf(story) && <View style={styles.filling} />}
            {index === stories.indexOf(story) && <RunningBar progress={progress} />}
          </View>
        ))}
      </XStack>
      <XStack ai="center" gap="$8" pointerEvents="box-none">
        <StoryAvatar group={group} size={40} />
        <Stack f={1} pointerEvents="none">
          <Text variant="subtitle2Bold" color="$white" numberOfLines={1}>
            {name === TODAY ? t('today') : name}
          </Text>
          {story.postedAt && (
            <Text variant="caption1" color="$white" numberOfLines={1}>
              {formatDistance(min([story.postedAt, now]), now, {locale: dateLocale, addSuffix: true})}
            </Text>
          )}
        </Stack>
        <IconButton icon="CloseIcon" variant="primaryLight" aria-label={t('close')} onPress={onClose} />
      </XStack>
    </Stack>
  );
}

function RunningBar({progress}: {progress: SharedValue<number>}) {
  // Reads the value inside the animated style, so the bar follows it without a React render. It
  // scales from its left edge: at 0.4 it covers 40% of its track.
  const style = useAnimatedStyle(() => ({transform: [{scaleX: progress.get()}]}));
  return <Animated.View style={[styles.filling, styles.running, style]} />;
}

/**
 * Preloaded media is made transparent rather than left out, because it has to be mounted to load.
 * The page clips its overflow, which hides the parts of the blurred background that reach beyond
 * it.
 */
const styles = StyleSheet.create({
  page: {flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden'},
  media: {position: 'absolute'},
  // Blurring fades the edges, so keep them off screen.
  blurredBackground: {position: 'absolute', top: -80, right: -80, bottom: -80, left: -80, opacity: 0.5},
  /** Preloaded, but not visible. */
  preloaded: {opacity: 0},
  back: {flex: 1, outlineWidth: 0},
  forward: {flex: 2, outlineWidth: 0},
  bar: {flex: 1, height: 3, borderRadius: 2, overflow: 'hidden', backgroundColor: transparentize('white', 0.6)},
  filling: {...StyleSheet.absoluteFill, backgroundColor: 'white'},
  running: {transformOrigin: 'left'},
});
