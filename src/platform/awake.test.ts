/*
 * Tests `useKeepAwake` with mocks that record the active tags in a set, so its size tells whether
 * anything still keeps the display on.
 */
import {renderHook} from '@testing-library/react-native';
import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake';

import {useKeepAwake} from './awake';

/** The tags that currently keep the display on. */
const activeTags = new Set<string | undefined>();
jest.mocked(activateKeepAwakeAsync).mockImplementation(async tag => void activeTags.add(tag));
jest.mocked(deactivateKeepAwake).mockImplementation(async tag => void activeTags.delete(tag));

it('keeps the display on until the last of two identical screens unmounts', () => {
  const first = renderHook(() => useKeepAwake('MealDetailsScreen'));
  const second = renderHook(() => useKeepAwake('MealDetailsScreen'));
  first.unmount();
  // If both screens used the same tag, this would already be 0.
  expect(activeTags.size).toBe(1);
  second.unmount();
  expect(activeTags.size).toBe(0);
});
