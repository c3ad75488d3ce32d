/*
 * Tests the video component against a fake player that stores the component's listeners. A test
 * changes the player or emits an event, then checks the reported status or the player's own state.
 * `renderVideo` must run first, because it creates the player that the other helpers share.
 */
import {act, render} from '@testing-library/react-native';
import {useVideoPlayer} from 'expo-video';
import {createRef} from 'react';

import {setAppState} from '@testing/setAppState';

import {VideoView} from './videoView';
import type {VideoHandle, VideoViewProps} from './videoView.types';

/** Behaves like Android's player. */
function createPlayer() {
  // Holds one listener per event, so a listener registered later replaces the earlier one.
  const listeners = new Map<string, (payload: object) => void>();
  const player = {
    status: 'readyToPlay',
    playing: false,
    currentTime: 0,
    duration: 30,
    playbackRate: 1,
    timeUpdateEventInterval: 0,
    addListener: (event: string, listener: (payload: object) => void) => {
      listeners.set(event, listener);
      return {remove: () => undefined};
    },
    emit: (event: string, payload = {}) => act(() => listeners.get(event)?.(payload)),
    setPlaying: (isPlaying: boolean) => {
      // Without a change there is no event. The pause on mounting therefore emits nothing, as the
      // player starts paused.
      if (player.playing === isPlaying) return;
      player.playing = isPlaying;
      // Not wrapped in `act`, unlike `emit`, so tests wrap the calls that lead here.
      listeners.get('playingChange')?.({isPlaying});
    },
    play: () => player.setPlaying(true),
    pause: () => player.setPlaying(false),
  };
  return player;
}

const onStatus = jest.fn();
let player: ReturnType<typeof createPlayer>;

function renderVideo(props: Partial<VideoViewProps> = {}) {
  player = createPlayer();
  // Clears the calls of an earlier render, so that a test can render several times and count each
  // separately.
  jest.clearAllMocks();
  // The mocked hook doesn't run its setup function, so what that would set on the player stays
  // untested.
  jest.mocked(useVideoPlayer).mockReturnValue(player as never);
  const ref = createRef<VideoHandle>();
  render(<VideoView ref={ref} uri="https://files.test/squat.mp4" onStatus={onStatus} {...props} />);
  return ref.current!;
}

/**
 * Pauses the player itself, as the system does, and not through the handle. The component can thus
 * tell this from a pause that the user wanted.
 */
const switchApps = () => {
  act(() => player.setPlaying(false));
  setAppState('active');
};

it('reports the end of a video, unless it loops', () => {
  for (const isLooping of [false, true]) {
    renderVideo({isLooping});
    // A finished video is idle on Android, and its end must still be reported as loaded.
    player.status = 'idle';
    player.emit('playToEnd');
    // The position is the full duration, 30 s, although the fake player's `currentTime` is still
    // 0.
    const end = {isLoaded: true, didJustFinish: true, isPlaying: false, positionMillis: 30_000};
    expect(onStatus.mock.calls).toEqual(isLooping ? [] : [[expect.objectContaining(end)]]);
  }
});

it('receives time updates only while playing', () => {
  const video = renderVideo({statusIntervalMillis: 300});
  act(video.play);
  expect(player.timeUpdateEventInterval).toBe(0.3);
  // The expected 1500 ms can only come from this payload, because the player's own time stays 0.
  player.emit('timeUpdate', {currentTime: 1.5});
  expect(onStatus).toHaveBeenLastCalledWith(expect.objectContaining({isPlaying: true, positionMillis: 1500}));
  act(video.pause);
  // An interval of 0 turns the time updates off.
  expect(player.timeUpdateEventInterval).toBe(0);
});

// The last two columns are whether the video played before the switch and whether it plays
// afterwards.
it.each([
  ['resumes', {}, true, true],
  ['stays paused if it was paused', {}, false, false],
  ['doesn’t resume if it has native controls', {hasControls: true}, true, false],
])('when the user returns from another app, the video %s', (_, props, wasPlaying, isPlaying) => {
  const video = renderVideo(props);
  act(video.play);
  if (!wasPlaying) act(video.pause);
  switchApps();
  expect(player.playing).toBe(isPlaying);
});

// A local file needs no cache even if it loops, so both conditions must hold.
it.each([
  ['a looping video', {isLooping: true}, true],
  ['a local file', {isLooping: true, uri: 'file:///own.mp4'}, false],
  ['a video that doesn’t loop', {}, false],
])('only caches looping videos from the network: %s', (_, props, useCaching) => {
  renderVideo(props);
  expect(useVideoPlayer).toHaveBeenCalledWith(expect.objectContaining({useCaching}), expect.anything());
});
