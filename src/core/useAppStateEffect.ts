/*
 * Subscribes React components to the app state of React Native, either through handlers or as a
 * boolean that renders again on a change.
 */
import {useCallback, useEffect, useState} from 'react';
import {AppState, type AppStateStatus} from 'react-native';

interface AppStateHandlers {
  onForeground?: () => void;
  onBackground?: () => void;
  onChange?: (state: AppStateStatus) => void;
}

export function useAppStateEffect({onForeground, onBackground, onChange}: AppStateHandlers) {
  // A handler with a new identity removes the listener and adds another, so callers should pass
  // stable functions, as `useIsAppActive` does with `useCallback`.
  useEffect(() => {
    const subscription = AppState.addEventListener('change', state => {
      // "inactive" has no handler of its own and is passed to `onChange` only.
      if (state === 'active') onForeground?.();
      if (state === 'background') onBackground?.();
      onChange?.(state);
    });
    return () => subscription.remove();
  }, [onForeground, onBackground, onChange]);
}

/** False while another app is in front or covers part of this one. */
export function useIsAppActive() {
  const [isActive, setIsActive] = useState(AppState.currentState !== 'background');
  useAppStateEffect({onChange: useCallback(state => setIsActive(state === 'active'), [])});
  return isActive;
}
