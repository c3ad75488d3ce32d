import {useEffect} from 'react';
import {Keyboard} from 'react-native';
import {useReanimatedKeyboardAnimation} from 'react-native-keyboard-controller';

import {crashReports} from '@/platform/crashReports';
import {IS_IOS} from '@/platform/target';

/**
 * The keyboard's `height`, 0 while hidden and negative while shown, and its `progress` from 0 to 1, both moving with it.
 * On iOS the height sometimes fails to follow: then it is set when the keyboard has come or gone.
 */
export function useKeyboardAnimationFix() {
  const keyboard = useReanimatedKeyboardAnimation();
  const {height} = keyboard;
  useEffect(() => {
    if (!IS_IOS) return;
    const shown = Keyboard.addListener('keyboardDidShow', event => {
      const keyboardHeight = event.endCoordinates.height;
      const animatedHeight = height.get();
      if (animatedHeight <= -50) return;
      const extra = {keyboardHeight, animatedHeight};
      crashReports.captureMessage('useReanimatedKeyboardAnimation height is incorrect', {extra});
      height.set(-keyboardHeight);
    });
    const hidden = Keyboard.addListener('keyboardDidHide', () => height.set(0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, [height]);
  return keyboard;
}
