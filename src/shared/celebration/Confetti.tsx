import {StyleSheet, View} from 'react-native';

import {LottiePlayer} from '@/platform/lottiePlayer';
import {WINDOW_HEIGHT, WINDOW_WIDTH} from '@/platform/windowSize';

import {useConfetti} from './animations';

/** As large as the window, starting at the bottom edge of its parent. Ignores touches. */
export function Confetti() {
  const animation = useConfetti();
  return (
    <View style={styles.window} pointerEvents="none" aria-hidden importantForAccessibility="no-hide-descendants">
      {animation && (
        <LottiePlayer source={animation} isLooping autoPlay coversContainer style={StyleSheet.absoluteFill} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  window: {position: 'absolute', bottom: 0, alignSelf: 'center', width: WINDOW_WIDTH, height: WINDOW_HEIGHT},
});
