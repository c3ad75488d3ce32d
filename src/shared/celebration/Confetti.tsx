import {StyleSheet, View} from 'react-native';

import {LottiePlayer} from '@/platform/lottiePlayer';
import {WINDOW_HEIGHT, WINDOW_WIDTH} from '@/platform/windowSize';

import {useConfetti} from './drawings';

interface ConfettiProps {
  /** Fills the window; else the whole drawing shows. */
  isCovering?: boolean;
}

/** Confetti over the whole of its parent, as large as if that were the window. It takes no touches. */
export function Confetti({isCovering}: ConfettiProps) {
  const animation = useConfetti();
  return (
    <View
      style={[StyleSheet.absoluteFill, styles.frame]}
      pointerEvents="none"
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      {animation && (
        <LottiePlayer source={animation} isLooping autoPlay isCovering={isCovering} style={styles.window} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {overflow: 'hidden'},
  window: {position: 'absolute', bottom: 0, alignSelf: 'center', width: WINDOW_WIDTH, height: WINDOW_HEIGHT},
});
