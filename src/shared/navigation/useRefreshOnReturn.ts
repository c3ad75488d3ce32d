import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';
import {AppState} from 'react-native';

/** Brings news each time the app comes back to the foreground while the screen is in front. */
export function useRefreshOnReturn(refresh: () => void) {
  useFocusEffect(
    useCallback(() => {
      const subscription = AppState.addEventListener('change', state => {
        if (state === 'active') refresh();
      });
      return () => subscription.remove();
    }, [refresh]),
  );
}
