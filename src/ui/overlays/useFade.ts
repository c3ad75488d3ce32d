import {useEffect} from 'react';
import {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {usePresence} from './usePresence';

/** Fades an overlay in and out. `isRendered` stays true until it has faded out. */
export function useFade(isOpen: boolean) {
  const {isRendered, unmount} = usePresence(isOpen);
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.set(
      withTiming(isOpen ? 1 : 0, {duration: 200}, isFinished => {
        if (isFinished && !isOpen) scheduleOnRN(unmount);
      }),
    );
  }, [isOpen, opacity, unmount]);
  const fadeStyle = useAnimatedStyle(() => ({opacity: opacity.get()}));
  return {isRendered, fadeStyle};
}
