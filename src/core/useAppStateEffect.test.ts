import {renderHook} from '@testing-library/react-native';
import {AppState, type AppStateStatus} from 'react-native';

import {useAppStateEffect} from './useAppStateEffect';

it('follows the app into the background and back until the component goes', () => {
  const listeners = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    const onChange = listener as (state: AppStateStatus) => void;
    listeners.add(onChange);
    return {remove: () => listeners.delete(onChange)} as never;
  });
  const calls: string[] = [];
  const {unmount} = renderHook(() =>
    useAppStateEffect({
      onForeground: () => calls.push('foreground'),
      onBackground: () => calls.push('background'),
      onChange: state => calls.push(state),
    }),
  );
  expect(calls).toEqual([]);

  for (const state of ['inactive', 'background', 'active'] as const) listeners.forEach(listener => listener(state));
  expect(calls).toEqual(['inactive', 'background', 'background', 'foreground', 'active']);

  unmount();
  expect(listeners.size).toBe(0);
});
