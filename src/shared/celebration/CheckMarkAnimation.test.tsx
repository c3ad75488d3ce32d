/*
 * Checks when the animation plays and closes, inside the real AnimatedBackdrop but with a mocked
 * player.
 */
import {act, render, screen} from '@testing-library/react-native';

import {UIProviders} from '@/ui/gallery/UIProviders';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {CheckMarkAnimation} from './CheckMarkAnimation';

/**
 * Jest moves `jest.mock` above the other code and lets its factory use outer variables only if
 * their names start with `mock`.
 */
const mockPlay = jest.fn();
jest.mock('@/platform/lottiePlayer', () => {
  const {useImperativeHandle} = jest.requireActual<typeof import('react')>('react');
  return {
    LottiePlayer: ({ref}: {ref: React.Ref<unknown>}) => {
      useImperativeHandle(ref, () => ({play: mockPlay}));
      return null;
    },
  };
});

it('plays once and closes automatically', async () => {
  jest.useFakeTimers();
  render(<UIProviders />);
  act(() => AnimatedBackdrop.show({content: <CheckMarkAnimation title="Great job!" description="Done" />}));
  // The player is due at 725 ms, so it is checked at 700 and 800 ms.
  await act(() => jest.advanceTimersByTimeAsync(700));
  expect(mockPlay).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(mockPlay).toHaveBeenCalledTimes(1);
  // Now at 2600 ms, shortly before the backdrop is hidden at 2725 ms.
  await act(() => jest.advanceTimersByTimeAsync(1800));
  expect(screen.getByText('Great job!')).toBeOnTheScreen();
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.queryByText('Great job!')).toBeNull();
  jest.useRealTimers();
});
