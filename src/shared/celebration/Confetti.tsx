import {StyleSheet, View} from 'react-native';

import {LottiePlayer} from '@/platform/lottiePlayer';
import {WINDOW_HEIGHT, WINDOW_WIDTH} from '@/platform/windowSize';

import {useConfetti} from './drawings';

/** Bursts from the lower edge of its parent and flies over all that lies above, as large as the window. It takes no touches. */
export function Confetti() {
  const animation = useConfetti();
  return (
    <View style={styles.window} pointerEvents="none" aria-hidden importantForAccessibility="no-hide-descendants">
      {animation && <LottiePlayer source={animation} isLooping autoPlay isCovering style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  window: {position: 'absolute', bottom: 0, alignSelf: 'center', width: WINDOW_WIDTH, height: WINDOW_HEIGHT},
});
