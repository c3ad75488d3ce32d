/*
 * Renders `AudioPlayer` on the `expo-audio` mock and drives it from both ends: taps go through the
 * buttons, while `finish` and `fail` on a mock player imitate events from the device. The length
 * of `players` tells how often a sound was loaded. `settle` runs after a render so that pending
 * promises can update the state before the next check.
 */
import {MockedProvider} from '@apollo/client/testing/react';
import {act, render, screen, userEvent} from '@testing-library/react-native';
import * as audio from 'expo-audio';

import {AudioPlayer} from './AudioPlayer';

const {players} = audio as unknown as typeof import('../../../__mocks__/expo-audio');
const player = (uri: string) => (
  <MockedProvider>
    <AudioPlayer source={{uri}} />
  </MockedProvider>
);
const press = (name: string) => userEvent.press(screen.getByRole('button', {name}));
const settle = () => act(async () => undefined);

// Empties the array in place, because the mock holds the same one. Each test can then count from
// `players[0]`.
beforeEach(() => players.splice(0));

it('plays, changes the speed and returns to the start at the end', async () => {
  render(player('https://files.example/memo?expires=9999999999&s=1'));
  await settle();
  await press('Play');
  expect(players[0]!.playing).toBe(true);
  for (const [before, after, rate] of [
    ['x1', 'x1.5', 1.5],
    ['x1.5', 'x2', 2],
    ['x2', 'x1', 1],
  ] as const) {
    await press(before);
    expect(screen.getByText(after)).toBeVisible();
    expect(players[0]!.playbackRate).toBe(rate);
  }
  // The end makes `useAudioPlayer` call `sound.stop()`, which moves the position back to 0.
  await act(async () => players[0]!.finish());
  expect(players[0]!.currentTime).toBe(0);
  expect(screen.getByText('00:04')).toBeVisible();

  // A new signature doesn't reload the sound.
  screen.rerender(player('https://files.example/memo?expires=9999999999&s=2'));
  await settle();
  expect(players).toHaveLength(1);
});

it('reloads a failed sound once automatically, then on tap', async () => {
  render(player('https://files.example/broken'));
  await settle();
  // At attempt 0 the hook renews the URL and hides the error, so a second player appears. The next
  // failure is shown.
  await act(async () => players[0]!.fail('expired'));
  await settle();
  expect(players).toHaveLength(2);
  expect(screen.getByRole('button', {name: 'Play'})).toBeVisible();
  await act(async () => players[1]!.fail('gone'));
  await userEvent.press(screen.getByText('Error loading audio clip'));
  await settle();
  expect(screen.getByRole('button', {name: 'Play'})).toBeVisible();
});
