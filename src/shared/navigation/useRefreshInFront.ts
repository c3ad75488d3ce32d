import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';

/** Brings news each time the screen comes to the front, once it is drawn: who goes back needn't wait for the asking. */
export function useRefreshInFront(refresh: () => void) {
  useFocusEffect(
    useCallback(() => {
      let timer: ReturnType<typeof setTimeout>;
      const frame = requestAnimationFrame(() => {
        timer = setTimeout(refresh);
      });
      return () => {
        cancelAnimationFrame(frame);
        clearTimeout(timer);
      };
    }, [refresh]),
  );
}
