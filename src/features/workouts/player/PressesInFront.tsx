import {useFocusEffect} from '@react-navigation/native';
import {type ReactNode, useCallback, useState} from 'react';

import {YStack} from '@/ui';

/** As long as a double press takes. */
export const DOUBLE_PRESS_MS = 350;

/**
 * Takes presses only while the screen is in front, and not in the moment in which it comes back: the second press on "Skip"
 * would open whatever lies under it.
 */
export function PressesInFront({children}: {children: ReactNode}) {
  const [isInFront, setIsInFront] = useState(true);
  useFocusEffect(
    useCallback(() => {
      const timer = setTimeout(() => setIsInFront(true), DOUBLE_PRESS_MS);
      return () => {
        clearTimeout(timer);
        setIsInFront(false);
      };
    }, []),
  );
  return (
    <YStack f={1} pointerEvents={isInFront ? 'auto' : 'none'}>
      {children}
    </YStack>
  );
}
