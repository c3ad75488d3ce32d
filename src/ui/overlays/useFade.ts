import {useEffect} from 'react';
import {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {usePresence} from './usePresence';

/** Fades an overlay in and out. It is drawn until it has faded. */
export function useFade(isOpen: boolean) {
  const {isDrawn, leave} = usePresence(isOpen);
  const shown = useSharedValue(0);
  useEffect(() => {
    shown.set(
      withTiming(isOpen ? 1 : 0, {duration: 200}, isFinished => {
        if (isFinished && !isOpen) scheduleOnRN(leave);
      }),
    );
  }, [isOpen, shown, leave]);
  const fadeStyle = useAnimatedStyle(() => ({opacity: shown.get()}));
  return {isDrawn, fadeStyle};
}
