/*
 * Mounts the effect with handlers that write to one list, so that both the calls and their order
 * can be compared.
 */
import {renderHook} from '@testing-library/react-native';

import {setAppState} from '@testing/setAppState';

import {useAppStateEffect} from './useAppStateEffect';

it('calls the handlers when the app state changes, until unmount', () => {
  const calls: string[] = [];
  const {unmount} = renderHook(() =>
    useAppStateEffect({
      onForeground: () => calls.push('foreground'),
      onBackground: () => calls.push('background'),
      onChange: state => calls.push(state),
    }),
  );
  expect(calls).toEqual([]);

  // "inactive" reaches only `onChange`. The other two states call their own handler first and then
  // `onChange`, which gives two entries each.
  const expectedCalls = ['inactive', 'background', 'background', 'foreground', 'active'];
  for (const state of ['inactive', 'background', 'active'] as const) setAppState(state);
  expect(calls).toEqual(expectedCalls);

  unmount();
  setAppState('background');
  expect(calls).toEqual(expectedCalls);
});
