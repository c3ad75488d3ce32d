/*
 * Draws an animated splash over the first screen and takes over from the native one. Mounting
 * starts a short timer that plays the logo, while layout hides the native splash and moves the
 * word down. The two run independently, so neither waits for the other. Fading out begins when the
 * parent unmounts the component.
 */
import {useEffect, useRef} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {FadeOut, useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {AppEnv} from '@/core/env';
import {LottiePlayer} from '@/platform/lottiePlayer';
import type {LottiePlayerHandle} from '@/platform/lottiePlayer.types';
import {splashScreen} from '@/platform/splashScreen';
import {Stack, Text} from '@/ui';
import {VexiaWordIcon} from '@/ui/illustrations/VexiaWordIcon';

import vexiaLogo from '../../../../assets/animations/vexiaLogo.json';
import {getVersionCaption} from './versionCaption';

const PLAY_DELAY_MS = 200;
const FADE_MS = 250;
// The word is centred including its margin, so it ends up half of this below the centre.
const WORD_MARGIN = 250;

/**
 * Computed once when the module loads, since it depends on nothing that changes between renders.
 */
const versionCaption = getVersionCaption(AppEnv);

/** Replaces the native splash screen: the logo grows, and the word slides in below it. */
export function LottieVexiaSplash() {
  const {bottom} = useSafeAreaInsets();
  const player = useRef<LottiePlayerHandle>(null);
  const margin = useSharedValue(0);
  // Follows the shared value on the UI thread, so the word moves without rendering the component
  // again.
  const wordStyle = useAnimatedStyle(() => ({marginTop: margin.get()}));

  useEffect(() => {
    const timer = setTimeout(() => player.current?.play(), PLAY_DELAY_MS);
    // Without this, the timer would outlive a splash that is unmounted within the first 200 ms.
    return () => clearTimeout(timer);
  }, []);

  // Waits for layout, so the native splash stays until this view has its size. A failure to hide
  // it is logged and doesn't stop the word from moving.
  const handleLayout = () => {
    splashScreen.hide().catch(console.warn);
    margin.set(withTiming(WORD_MARGIN, {duration: 300}));
  };

  return (
    // Fades out over the first screen.
    <Animated.View exiting={FadeOut.duration(FADE_MS)} pointerEvents="none" style={styles.splash}>
      <Stack
        testID="ANIMATED_SPLASH"
        height="100%"
        alignItems="center"
        justifyContent="center"
        backgroundColor="$textPrimary"
        onLayout={handleLayout}
      >
        <LottiePlayer ref={player} source={vexiaLogo} speed={2.7} style={styles.player} />
        <Animated.View style={wordStyle}>
          <VexiaWordIcon />
        </Animated.View>
        <Text variant="caption2" color="$textInvertTertiary" position="absolute" bottom={bottom + 4} alignSelf="center">
          {versionCaption}
        </Text>
      </Stack>
    </Animated.View>
  );
}

/**
 * The player is taken out of the layout, so it fills the splash without pushing the word away from
 * the centre.
 */
const styles = StyleSheet.create({
  splash: {height: '100%', zIndex: 1},
  player: {position: 'absolute', width: '100%', height: '100%'},
});
