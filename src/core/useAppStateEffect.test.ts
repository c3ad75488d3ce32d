import {renderHook} from '@testing-library/react-native';

import {setAppState} from '@testing/setAppState';

import {useAppStateEffect} from './useAppStateEffect';

it('follows the app into the background and back until the component goes', () => {
  const calls: string[] = [];
  const {unmount} = renderHook(() =>
    useAppStateEffect({
      onForeground: () => calls.push('foreground'),
      onBackground: () => calls.push('background'),
      onChange: state => calls.push(state),
    }),
  );
  expect(calls).toEqual([]);

  const followed = ['inactive', 'background', 'background', 'foreground', 'active'];
  for (const state of ['inactive', 'background', 'active'] as const) setAppState(state);
  expect(calls).toEqual(followed);

  unmount();
  setAppState('background');
  expect(calls).toEqual(followed);
});
