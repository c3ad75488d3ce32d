import {useAtomValue, useSetAtom} from 'jotai';
import {type ReactNode, useEffect} from 'react';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {tourStepAtom} from '../model/tourStep';

/** Lets the user see the check mark before the next hint covers the card. */
const NEXT_HINT_DELAY_MS = 300;

export function useAdvanceTourOnCheck() {
  const setTourStep = useSetAtom(tourStepAtom);
  return () => void setTimeout(() => setTourStep(step => (step === 0 ? 1 : step)), NEXT_HINT_DELAY_MS);
}

/** Pulses while the guided tour asks the user to check the box. */
export function GuidedTourCheckboxIndicator({children}: {children: ReactNode}) {
  const tourStep = useAtomValue(tourStepAtom);
  return tourStep === null ? children : <Pulse isOn={tourStep === 0}>{children}</Pulse>;
}

function Pulse({isOn, children}: {isOn: boolean; children: ReactNode}) {
  const {textSuccess} = useColors();
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (!isOn) return;
    opacity.set(0.5);
    opacity.set(withRepeat(withTiming(1, {duration: 1000}), -1, true));
    return () => {
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [isOn, opacity]);
  const pulse = useAnimatedStyle(() => ({opacity: opacity.get()}));
  // Keep an invisible border, so that the checkbox doesn't move.
  const borderColor = isOn ? textSuccess : 'transparent';
  return <Animated.View style={[{borderWidth: 2, borderRadius: 10, borderColor}, pulse]}>{children}</Animated.View>;
}
