/*
 * Fills a slide with the exercise's media and keeps its playback in step with the swiping. The
 * current slide and its direct neighbours mount a player, and only the current one starts by
 * itself. The player's status flows into three places: the playback state that drives the fades,
 * the persister that remembers the position, and the slide's time atom, which other parts of the
 * slide can read. A failed load waits, renews the URL and mounts a new player.
 */
import {LinearGradient} from 'expo-linear-gradient';
import {useAtomValue, useSetAtom} from 'jotai';
import {type ReactNode, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withDelay, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useTimeout} from '@/core/react/useTimeout';
import {screenOrientation} from '@/platform/screenOrientation';
import {VideoView} from '@/platform/videoView';
import {usePlayableUrl} from '@/shared/playback';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Image} from '@/ui';
import {getAssetCacheKey} from '@/ui/display/assetCache';
import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';

import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext, useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';
import {getGradientColors} from '../timers/getGradientColors';
import {type ExerciseWithMedia, getExerciseMedia} from './exerciseMedia';
import {TrainAlongOverlay} from './TrainAlongOverlay';
import {usePauseOnScreenBlur} from './usePauseOnScreenBlur';
import {usePlaybackStatus} from './usePlaybackStatus';
import {useSlideDistance} from './useSlideDistance';
import {useAutoHideOverlay, VideoOverlay} from './VideoOverlay';

/**
 * Milliseconds that each fade waits before it starts.
 */
const CHANGE_DELAY = 300;
/**
 * Counted from the moment the slide is current and its video loaded. Swiping on sooner cancels the
 * start.
 */
const AUTO_PLAY_AFTER_MS = 300;
/** Retry with backoff: gym Wi-Fi drops out. */
const RETRY_AFTER_MS = 5000;

/** The exercise's video or image, which fills the slide. A tap toggles the controls. */
export function TrainingSessionScreenMedia({exercise}: {exercise: ExerciseWithMedia}) {
  // A video wins over an image, which then only serves as its placeholder. The faint poster behind
  // is skipped for portrait media, because that covers the slide and leaves no bars to fill.
  const {videoUri, posterUri, imageUri, isPortrait} = getExerciseMedia(exercise);
  return (
    <View style={StyleSheet.absoluteFill}>
      {posterUri && !isPortrait && (
        <Image source={posterUri} contentFit="cover" style={[StyleSheet.absoluteFill, styles.backdrop]} />
      )}
      {videoUri ? (
        <SlideVideo videoUri={videoUri} posterUri={posterUri} imageUri={imageUri} isPortrait={isPortrait} />
      ) : (
        <>
          {imageUri && (
            <Image source={imageUri} contentFit="contain" bg="$color.surfacePrimary" style={StyleSheet.absoluteFill} />
          )}
          <BottomGradient />
          <VideoOverlay />
        </>
      )}
    </View>
  );
}

interface SlideVideoProps {
  videoUri: string;
  posterUri?: string;
  /** Displayed until the video has loaded. */
  imageUri?: string;
  isPortrait: boolean;
}

/** Only loads the video on the current slide and its neighbours. */
function SlideVideo({videoUri, posterUri, imageUri, isPortrait}: SlideVideoProps) {
  // The id of the slide's set becomes part of the key under which the playback position is stored.
  const {id: setId, type} = useTrainingExerciseContext().slide;
  const {videoProgressPersister, isSoundMutedAtom, isAutoPlayingAtom} = useTrainingSessionContext();
  const {videoInstance, setVideoInstance} = useTrainingSetSlideVideoInstance();
  const isAutoPlaying = useAtomValue(isAutoPlayingAtom);
  const distance = useSlideDistance();
  // Distance 1 preloads the slides on both sides. From distance 2 on, the player unmounts, and its
  // position survives only in the persister.
  const isNear = distance <= 1;
  const isCurrent = distance === 0;
  const isTrainAlong = type === ActivityType.Video;
  // The session's mute setting doesn't apply to train-along videos, which keep their sound.
  const isMuted = useAtomValue(isSoundMutedAtom) && !isTrainAlong;
  const playback = usePlaybackStatus(videoInstance, {isNear, isMuted});
  const {isLoaded, isPlaying, isBuffering} = playback;
  const setVideoTime = useSetAtom(useTrainingSetSlideContext().videoTimeAtom);
  const {url, attempt, tryAgain} = useRetryingUrl(videoUri);
  const [isFullscreen, setIsFullscreen] = useState(false);
  // Both the automatic start and the return from full screen go through this `play`, not through
  // the instance directly.
  const {play} = usePauseOnScreenBlur(videoInstance, isCurrent);
  useAutoHideOverlay(isPlaying);

  // Runs again when the video loads, the slide changes or auto-play is switched. A loaded
  // neighbour is paused and gets no timer. The cleanup clears a pending start, so a slide passed
  // within 300 ms stays silent.
  useEffect(() => {
    if (!videoInstance || !isLoaded) return;
    if (!isCurrent) videoInstance.pause();
    if (!isCurrent || !isAutoPlaying) return;
    const timer = setTimeout(play, AUTO_PLAY_AFTER_MS);
    return () => clearTimeout(timer);
  }, [videoInstance, isLoaded, isCurrent, isAutoPlaying, play]);

  // The full-screen player may also unmount with its slide, without an event.
  useEffect(() => (isFullscreen ? screenOrientation.lockToPortrait : undefined), [isFullscreen]);
  const onFullscreenUpdate = (isOpen: boolean) => {
    setIsFullscreen(isOpen);
    if (isOpen) return screenOrientation.unlock();
    // Closing sets the playback state explicitly: train-along videos go on even when auto-play is
    // off, other videos only when it is on.
    if (isAutoPlaying || isTrainAlong) play();
    else videoInstance?.pause();
  };

  // Uses the cache key instead of the URI itself. Reading and writing must share this key, or a
  // remounted player would start at 0.
  const progressKey = {setId, videoUri: getAssetCacheKey(videoUri)};
  const contentFit = isPortrait ? 'cover' : 'contain';
  return (
    <>
      {imageUri && (
        <FadeInOut isVisible={!isLoaded} isInitiallyVisible>
          <Image source={imageUri} contentFit={contentFit} style={StyleSheet.absoluteFill} />
        </FadeInOut>
      )}
      {isNear && (
        <FadeInOut isVisible={isLoaded}>
          <VideoView
            key={attempt}
            ref={setVideoInstance}
            uri={url}
            contentFit={contentFit}
            isLooping
            isMuted={isMuted}
            initialPositionMillis={videoProgressPersister.get(progressKey) ?? 0}
            hasControls={isFullscreen}
            statusIntervalMillis={300}
            onStatus={status => {
              // Must come before the early return, because the status hook also has to learn that
              // a video isn't loaded. The position is stored only from loaded statuses, so a
              // failing player doesn't overwrite it.
              playback.onPlaybackStatusUpdate(status);
              if (!status.isLoaded) return;
              videoProgressPersister.set(progressKey, status.positionMillis);
              setVideoTime({position: status.positionMillis, duration: status.durationMillis ?? 0});
            }}
            onError={tryAgain}
            onFullscreenChange={onFullscreenUpdate}
            style={StyleSheet.absoluteFill}
          />
        </FadeInOut>
      )}
      {isNear && (
        <FadeInOut isVisible={!isLoaded || isBuffering} pointerEvents="none">
          <CenteredActivityIndicator size="lg" color="$white" />
        </FadeInOut>
      )}
      <BottomGradient />
      {isTrainAlong ? (
        <TrainAlongOverlay videoUri={videoUri} posterUri={posterUri} isPlaying={isPlaying} />
      ) : (
        <VideoOverlay />
      )}
    </>
  );
}

/** After an error, `attempt` changes, which remounts the video. */
function useRetryingUrl(videoUri: string) {
  // `attempt` serves as the player's key and as the factor for the delay.
  const {url, attempt, renew} = usePlayableUrl(videoUri);
  const timeout = useTimeout();
  // The wait grows linearly: attempt 0 retries after 5000 ms, attempt 1 after 10000 ms and attempt
  // 2 after 15000 ms.
  return {url, attempt, tryAgain: () => timeout.run(renew, (attempt + 1) * RETRY_AFTER_MS)};
}

const GRADIENT = getGradientColors(0, 0.3, 0.4, 0.5, 0.6, 0.8);

/** Makes white text readable on any video. */
function BottomGradient() {
  const {bottom} = useSafeAreaInsets();
  const {height} = useKeyboardAnimationFix();
  // Moves the gradient by the keyboard's offset, as the set card does, so that it stays behind the
  // text on that card.
  const keyboardStyle = useAnimatedStyle(() => ({transform: [{translateY: height.get()}]}));
  return (
    <Animated.View pointerEvents="none" style={[styles.gradient, {height: 400 + bottom}, keyboardStyle]}>
      <LinearGradient colors={GRADIENT} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

interface FadeInOutProps {
  isVisible: boolean;
  /**
   * Sets the opacity of the first frame. The placeholder image starts opaque, whereas the video
   * and the spinner start transparent and have to fade in.
   */
  isInitiallyVisible?: boolean;
  pointerEvents?: 'none';
  children: ReactNode;
}

/** Fades after a short delay, so that a video that loads quickly doesn't flicker. */
function FadeInOut({isVisible, isInitiallyVisible = false, pointerEvents, children}: FadeInOutProps) {
  const opacity = useSharedValue(isInitiallyVisible ? 1 : 0);
  useEffect(() => {
    // A new value replaces the animation that is still waiting. If the video loads within 300 ms,
    // the spinner's fade-in is replaced before it begins and the spinner never appears. The
    // children stay mounted at opacity 0, so a layer on top needs `pointerEvents` to let touches
    // through.
    opacity.set(withDelay(CHANGE_DELAY, withTiming(isVisible ? 1 : 0)));
  }, [isVisible, opacity]);
  const style = useAnimatedStyle(() => ({opacity: opacity.get()}));
  return (
    <Animated.View pointerEvents={pointerEvents} style={[StyleSheet.absoluteFill, style]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  backdrop: {opacity: 0.15},
  gradient: {position: 'absolute', left: 0, right: 0, bottom: 0},
});
