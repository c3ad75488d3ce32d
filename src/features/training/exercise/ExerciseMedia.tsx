/*
 * Shows the media of one exercise at a fixed height: a video, an image or placeholder, or a pager
 * with both. In the pager, the scroll offset is the source of truth. It sets the page, the page
 * colours the dots, and a change of page pauses the video. A press on a dot just scrolls the
 * pager, so swipes and presses take the same path.
 */
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {useRef, useState} from 'react';
import {type ScrollView as NativeScrollView, StyleSheet, useWindowDimensions} from 'react-native';

import type {VideoHandle} from '@/platform/videoView.types';
import {VideoPlayer} from '@/shared/playback';
import {getExerciseImageSource} from '@/shared/workouts/exercise';
import {Circle, Image, ScrollView, Stack, XStack, YStack} from '@/ui';

/**
 * Shared by the video and the image, so both pages of the pager are equally high.
 */
const HEIGHT = 265;
/** The margins on both sides of the media, added up. */
export const MEDIA_MARGINS = 48;
/**
 * Fades from clear to black at 40% opacity, because transparentize subtracts its amount from the
 * alpha: 1 - 0.6 = 0.4.
 */
const SHADE = ['transparent', transparentize('black', 0.6)] as const;

interface ExerciseMediaProps {
  videoUri?: string;
  posterUri?: string;
  imageUri?: string;
}

/** Video and image are side by side. Shows a placeholder if the exercise has neither. */
export function ExerciseMedia({videoUri, posterUri, imageUri}: ExerciseMediaProps) {
  // Without a video, a missing image still gets here and becomes the placeholder, which stays
  // unshaded.
  if (!videoUri) return <ExerciseImage uri={imageUri} isShaded={Boolean(imageUri)} />;
  if (!imageUri) return <Video videoUri={videoUri} posterUri={posterUri} />;
  return <VideoAndImage videoUri={videoUri} posterUri={posterUri} imageUri={imageUri} />;
}

function VideoAndImage({videoUri, posterUri, imageUri}: ExerciseMediaProps & {videoUri: string}) {
  // Both pages must be exactly this wide, because the page is computed as offset / width. In a
  // window of 390 the width is 342, so an offset of 180 gives 0.53, which rounds to page 1.
  const width = useWindowDimensions().width - MEDIA_MARGINS;
  const scroller = useRef<NativeScrollView>(null);
  const video = useRef<VideoHandle>(null);
  const [page, setPage] = useState(0);
  const showPage = (next: number) => {
    // Scroll events arrive many times during one swipe. Without this check, a small drag that
    // stays on the video's page would pause the video.
    if (next === page) return;
    setPage(next);
    video.current?.pause();
  };
  return (
    <YStack gap="$12" ai="center">
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        w={width}
        scrollEventThrottle={16}
        onScroll={({nativeEvent}) => showPage(Math.round(nativeEvent.contentOffset.x / width))}
      >
        <Stack w={width}>
          <Video ref={video} videoUri={videoUri} posterUri={posterUri} />
        </Stack>
        <Stack w={width}>
          <ExerciseImage uri={imageUri} />
        </Stack>
      </ScrollView>
      <XStack gap="$8">
        {[0, 1].map(dot => (
          <Circle
            key={dot}
            size={8}
            bg={dot === page ? '$textPrimary' : '$borderPrimary'}
            hitSlop={12}
            // Mouse users can't swipe.
            onPress={() => scroller.current?.scrollTo({x: dot * width})}
            accessible={false}
          />
        ))}
      </XStack>
    </YStack>
  );
}

interface VideoProps {
  ref?: React.Ref<VideoHandle>;
  videoUri: string;
  posterUri?: string;
}

const Video = ({ref, videoUri, posterUri}: VideoProps) => (
  <VideoPlayer ref={ref} src={videoUri} posterSrc={posterUri} showPosterGradient style={styles.media} />
);

const ExerciseImage = ({uri, isShaded = false}: {uri?: string; isShaded?: boolean}) => (
  <Stack w="100%" style={styles.media} br="$12" overflow="hidden">
    <Image
      source={getExerciseImageSource(uri)}
      contentFit="contain"
      style={[StyleSheet.absoluteFill, styles.rounded]}
    />
    {isShaded && <LinearGradient colors={SHADE} pointerEvents="none" style={StyleSheet.absoluteFill} />}
  </Stack>
);

const styles = StyleSheet.create({media: {height: HEIGHT}, rounded: {borderRadius: 12}});
