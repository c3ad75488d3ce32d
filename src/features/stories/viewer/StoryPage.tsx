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
import {StoryPicture} from './StoryPicture';
import {StoryVideo} from './StoryVideo';

interface StoryPageProps {
  group: StoryGroup;
  /** Of the story on show. */
  position: number;
  /** False for the groups beside the one on show. */
  isCurrent: boolean;
  isPlaying: boolean;
  /** Told a story's id each time its picture comes on show. */
  onShown: (id: string) => void;
  onStep: (step: 1 | -1) => void;
  onHold: (isHeld: boolean) => void;
  onClose: () => void;
  /** Above the story */
  overlay?: ReactNode;
}

const HOLD_BEGINS_MS = 200;

/** A group's stories, of which one is on show. Those beside it are loaded already. */
export function StoryPage({
  group,
  position,
  isCurrent,
  isPlaying,
  onShown,
  onStep,
  onHold,
  onClose,
  overlay,
}: StoryPageProps) {
  const {stories} = group;
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const window = useWindowDimensions();
  const frame = getStoryFrame(window);
  const progress = useSharedValue(0);
  const story = stories[position];
  // A press on the left leads back, on the rest on. A finger that stays pauses.
  const turning = {
    role: 'button',
    // A keyboard has the arrows.
    tabIndex: -1,
    delayLongPress: HOLD_BEGINS_MS,
    onLongPress: () => onHold(true),
    onPressOut: () => onHold(false),
  } as const;
  return (
    <View style={styles.page}>
      {Boolean(story?.thumbnailUri) && <Surroundings uri={story!.thumbnailUri} />}
      {stories.slice(Math.max(0, position - 1), position + 2).map(near => {
        const Media = near.kind === 'video' ? StoryVideo : StoryPicture;
        const isOnShow = near === story;
        return (
          <View key={near.id} style={[styles.media, frame, !isOnShow && styles.waiting]} aria-hidden={!isOnShow}>
            <Media
              story={near}
              isCurrent={isOnShow && isCurrent}
              isPlaying={isOnShow && isPlaying}
              progress={isOnShow ? progress : undefined}
              onShown={() => onShown(near.id)}
              onEnd={() => onStep(1)}
            />
          </View>
        );
      })}
      <XStack style={StyleSheet.absoluteFill}>
        <Pressable {...turning} aria-label={t('previous')} onPress={() => onStep(-1)} style={styles.back} />
        <Pressable {...turning} aria-label={t('next')} onPress={() => onStep(1)} style={styles.on} />
      </XStack>
      <View style={[styles.media, frame]} pointerEvents="box-none">
        <StoryText
          content={story?.content ?? null}
          pressable={{
            ...turning,
            onPress: ({nativeEvent}) => onStep(nativeEvent.pageX < window.width / 3 ? -1 : 1),
          }}
        />
      </View>
      {story && <Header group={group} story={story} progress={progress} onClose={onClose} />}
      {overlay}
    </View>
  );
}

/** What the story leaves free of the screen takes on its colours. */
const Surroundings = ({uri}: {uri: string}) => (
  <Image source={getCachedAssetUri(uri).uri} contentFit="cover" blurRadius={24} style={styles.surroundings} />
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
  const now = useNow();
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
  const style = useAnimatedStyle(() => ({transform: [{scaleX: progress.get()}]}));
  return <Animated.View style={[styles.filling, styles.running, style]} />;
}

const styles = StyleSheet.create({
  page: {flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden'},
  media: {position: 'absolute'},
  // Blurred, a picture pales at its edges: they lie outside.
  surroundings: {position: 'absolute', top: -80, right: -80, bottom: -80, left: -80, opacity: 0.5},
  /** Loaded where nobody sees it. */
  waiting: {opacity: 0},
  back: {flex: 1, outlineWidth: 0},
  on: {flex: 2, outlineWidth: 0},
  bar: {flex: 1, height: 3, borderRadius: 2, overflow: 'hidden', backgroundColor: transparentize('white', 0.6)},
  filling: {...StyleSheet.absoluteFill, backgroundColor: 'white'},
  running: {transformOrigin: 'left'},
});
