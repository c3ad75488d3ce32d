/*
 * Checks who has the focus when the delay of `useFocusOnOpen` ends. The mocked `getFocusedInput`
 * answers first for the effect and then for the timer.
 */
import {renderHook} from '@testing-library/react-native';

import {getFocusedInput} from '@/ui/inputs/getFocusedInput';

import {useFocusOnOpen} from './useFocusOnOpen';

jest.mock('@/ui/inputs/getFocusedInput');

type Input = ReturnType<typeof getFocusedInput>;
const none = null as unknown as Input;
/**
 * Inputs are compared by identity, so two empty objects count as different ones.
 */
const previousInput = {} as Input;
const tappedInput = {} as Input;

it.each([
  ['focuses the field if nothing has the focus', none, none, 1],
  ['focuses the field if the previous screen’s input still has the focus', previousInput, previousInput, 1],
  ['keeps the focus if the user has tappedInput another input', previousInput, tappedInput, 0],
])('%s', (_, before, after, times) => {
  jest.useFakeTimers();
  // The order matters: `before` is read on mount, `after` 400 ms later.
  jest.mocked(getFocusedInput).mockReturnValueOnce(before).mockReturnValueOnce(after);
  const setFocus = jest.fn();
  renderHook(() => useFocusOnOpen(setFocus, 'weight'));
  jest.runAllTimers();
  expect(setFocus).toHaveBeenCalledTimes(times);
});
