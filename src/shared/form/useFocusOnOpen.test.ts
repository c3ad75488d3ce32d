import {renderHook} from '@testing-library/react-native';

import {getFocusedInput} from '@/ui/inputs/getFocusedInput';

import {useFocusOnOpen} from './useFocusOnOpen';

jest.mock('@/ui/inputs/getFocusedInput');

type Input = ReturnType<typeof getFocusedInput>;
const none = null as unknown as Input;
const searchBehind = {} as Input;
const tapped = {} as Input;

it.each([
  ['comes into its field', none, none, 1],
  ['comes from the screen behind', searchBehind, searchBehind, 1],
  ['stays where the user has put it', searchBehind, tapped, 0],
])('the cursor of a form that opens %s', (_, before, after, times) => {
  jest.useFakeTimers();
  jest.mocked(getFocusedInput).mockReturnValueOnce(before).mockReturnValueOnce(after);
  const setFocus = jest.fn();
  renderHook(() => useFocusOnOpen(setFocus, 'weight'));
  jest.runAllTimers();
  expect(setFocus).toHaveBeenCalledTimes(times);
});
