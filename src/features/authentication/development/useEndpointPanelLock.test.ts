/*
 * Checks with fake timers that the settings open only after exactly eight taps in a development
 * build.
 */
import {act, renderHook} from '@testing-library/react-native';

import {AppEnv} from '@/core/env';

import {useEndpointPanelLock} from './useEndpointPanelLock';

// `AppEnv` is shared between tests, so its flag has to be reset.
afterEach(() => {
  AppEnv.isDevelopment = false;
  jest.useRealTimers();
});

it.each([
  [7, true, false],
  [8, true, true],
  [9, true, false],
  [8, false, false],
])('after %d quick taps (development build: %s), the settings are open: %s', (taps, isDevelopment, isOpen) => {
  jest.useFakeTimers();
  AppEnv.isDevelopment = isDevelopment;
  const {result} = renderHook(() => useEndpointPanelLock());
  // Outside development builds, `tap` is undefined.
  for (let tap = 0; tap < taps; tap++) result.current.tap?.();
  act(() => jest.advanceTimersByTime(2000));
  expect(result.current.isUnlocked).toBe(isOpen);
});
