/*
 * Replaces `AppState.addEventListener` on import, so that `setAppState` reaches only the `change`
 * listeners added afterwards.
 */
import {act} from '@testing-library/react-native';
import {AppState, type AppStateStatus} from 'react-native';

const listeners = new Set<(state: AppStateStatus) => void>();

AppState.addEventListener = (type, listener) => {
  if (type === 'change') listeners.add(listener);
  return {remove: () => listeners.delete(listener)} as unknown as ReturnType<typeof AppState.addEventListener>;
};

/** Simulates switching to another app and back. */
export const setAppState = (state: AppStateStatus) =>
  act(() => {
    // Set first, because a listener may read `currentState` instead of its argument.
    AppState.currentState = state;
    listeners.forEach(listener => listener(state));
  });
