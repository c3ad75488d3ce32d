import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useRef} from 'react';

/**
 * Runs what leaves the screen: at once while the screen is in front, else when the client comes back to it. A step back from
 * a screen that is already gone, or lies under another one, would close the wrong one.
 */
export function useRunWhenFocused() {
  const navigation = useNavigation();
  const waiting = useRef<() => void>(undefined);
  useFocusEffect(
    useCallback(() => {
      waiting.current?.();
      waiting.current = undefined;
    }, []),
  );
  return (leave: () => void) => {
    if (navigation.isFocused()) leave();
    else waiting.current = leave;
  };
}
