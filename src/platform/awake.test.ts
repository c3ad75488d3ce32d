import {renderHook} from '@testing-library/react-native';
import {activateKeepAwakeAsync, deactivateKeepAwake} from 'expo-keep-awake';

import {useKeepAwake} from './awake';

/** The names under which the phone keeps its display on. */
const held = new Set<string | undefined>();
jest.mocked(activateKeepAwakeAsync).mockImplementation(async tag => void held.add(tag));
jest.mocked(deactivateKeepAwake).mockImplementation(async tag => void held.delete(tag));

it('keeps the display on while one of two like screens wants it', () => {
  const first = renderHook(() => useKeepAwake('MealDetailsScreen'));
  const second = renderHook(() => useKeepAwake('MealDetailsScreen'));
  first.unmount();
  expect(held.size).toBe(1);
  second.unmount();
  expect(held.size).toBe(0);
});
