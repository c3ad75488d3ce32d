import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useRef} from 'react';

/**
 * Delays navigation until the screen is focused again. Going back while another screen is on top would close that one.
 */
export function useRunWhenFocused() {
  const navigation = useNavigation();
  const pending = useRef<() => void>(undefined);
  useFocusEffect(
    useCallback(() => {
      pending.current?.();
      pending.current = undefined;
    }, []),
  );
  return (leave: () => void) => {
    if (navigation.isFocused()) leave();
    else pending.current = leave;
  };
}
