import {useEffect} from 'react';
import {Keyboard} from 'react-native';
import {useReanimatedKeyboardAnimation} from 'react-native-keyboard-controller';

import {crashReports} from '@/platform/crashReports';
import {IS_IOS} from '@/platform/target';

/**
 * The keyboard's animated `height` (0 when hidden, negative when visible) and `progress` (0 to 1). On iOS, `height`
 * sometimes doesn't update. It is then set once the keyboard has opened or closed.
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
