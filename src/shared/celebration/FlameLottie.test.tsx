/*
 * Checks when the flame and the sparkles start, and that recolouring the sparkles leaves the
 * original animation alone. The mocked player passes its `source` to `mockPlay`, which shows what
 * started and in which colours. Fake timers also control `Date.now`, from which the start times
 * are calculated.
 */
import {act, render, screen} from '@testing-library/react-native';

import {UIProviders} from '@/ui/gallery/UIProviders';

import flameBackdrop from '../../../assets/animations/flameBackdrop.json';
import {FlameLottie, SnowflakeLottie} from './FlameLottie';
import {recolor} from './recolor';

const mockPlay = jest.fn();
jest.mock('@/platform/lottiePlayer', () => {
  const {useImperativeHandle} = jest.requireActual<typeof import('react')>('react');
  return {
    LottiePlayer: ({ref, source}: {ref: React.Ref<unknown>; source: {w: number}}) => {
      useImperativeHandle(ref, () => ({play: () => mockPlay(source)}));
      return null;
    },
  };
});

/**
 * Lottie stores colour channels as numbers from 0 to 1, so 250 becomes about 0.98.
 */
const PEACH = [250 / 255, 185 / 255, 156 / 255] as const;
const LIGHT_BLUE = [155 / 255, 203 / 255, 250 / 255] as const;
/**
 * Tells the animations apart by their width: 867 for the flame, 300 for the sparkles.
 */
const played = () => mockPlay.mock.calls.map(([{w}]: [{w: number}]) => w);

beforeEach(() => {
  jest.useFakeTimers();
  mockPlay.mockClear();
});
afterEach(() => jest.useRealTimers());

it('starts the flame while it grows, and the sparkles once it is fully grown', async () => {
  render(
    <UIProviders>
      <FlameLottie />
    </UIProviders>,
  );
  // The flame is due at 2 * 240 = 480 ms, so it is checked at 470 and 490 ms.
  await act(() => jest.advanceTimersByTimeAsync(470));
  expect(played()).toEqual([]);
  await act(() => jest.advanceTimersByTimeAsync(20));
  expect(played()).toEqual([867]);
  // The sparkles are due at 5 * 240 = 1200 ms, so they are checked at 1180 and 1210 ms.
  await act(() => jest.advanceTimersByTimeAsync(690));
  expect(played()).toEqual([867]);
  await act(() => jest.advanceTimersByTimeAsync(30));
  expect(played()).toEqual([867, 300]);
});

it('doesn’t start an animation after unmounting', async () => {
  render(
    <UIProviders>
      <FlameLottie />
    </UIProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(300));
  // Neither start time has been reached at 300 ms, so no timer may survive the unmounting.
  screen.unmount();
  await jest.advanceTimersByTimeAsync(2000);
  expect(mockPlay).not.toHaveBeenCalled();
});

it('shows light-blue sparkles for the snowflake without changing those of the flame', async () => {
  render(
    <UIProviders>
      <SnowflakeLottie />
    </UIProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(0));
  await act(() => jest.advanceTimersByTimeAsync(1300));
  // The second call comes from the sparkles, because they start after the snowflake.
  const backdrop = JSON.stringify(mockPlay.mock.calls[1]);
  expect(backdrop).toContain(JSON.stringify(LIGHT_BLUE));
  expect(backdrop).not.toContain(JSON.stringify(PEACH));
  // The imported file is shared with the flame, so `recolor` must return a copy.
  expect(JSON.stringify(flameBackdrop)).toContain(JSON.stringify(PEACH));
});

it('recolor replaces a colour only where it is a complete array', () => {
  // `other` begins with the same three numbers but has a fourth, so it must stay as it is.
  const drawing = {fill: {k: [...PEACH]}, keys: [{s: [...PEACH]}], other: [...PEACH, 1]};
  expect(recolor(drawing, PEACH, LIGHT_BLUE)).toEqual({
    fill: {k: LIGHT_BLUE},
    keys: [{s: LIGHT_BLUE}],
    other: [...PEACH, 1],
  });
});
