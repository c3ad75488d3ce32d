import {act, render} from '@testing-library/react-native';
import {useVideoPlayer} from 'expo-video';
import {createRef} from 'react';

import {setAppState} from '@testing/setAppState';

import {VideoView} from './videoView';
import type {VideoHandle, VideoViewProps} from './videoView.types';

/** As Android's: a video that has come to its end is idle. */
function createPlayer() {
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
    tell: (event: string, payload = {}) => act(() => listeners.get(event)?.(payload)),
    setPlaying: (isPlaying: boolean) => {
      if (player.playing === isPlaying) return;
      player.playing = isPlaying;
      listeners.get('playingChange')?.({isPlaying});
    },
    play: () => player.setPlaying(true),
    pause: () => player.setPlaying(false),
  };
  return player;
}

const onStatus = jest.fn();
let player: ReturnType<typeof createPlayer>;

function show(props: Partial<VideoViewProps> = {}) {
  player = createPlayer();
  jest.clearAllMocks();
  jest.mocked(useVideoPlayer).mockReturnValue(player as never);
  const ref = createRef<VideoHandle>();
  render(<VideoView ref={ref} uri="https://files.test/squat.mp4" onStatus={onStatus} {...props} />);
  return ref.current!;
}

const lookAtAnotherApp = () => {
  act(() => player.setPlaying(false));
  setAppState('active');
};

it('tells the end of a video, but not of its rounds', () => {
  for (const isLooping of [false, true]) {
    show({isLooping});
    player.status = 'idle';
    player.tell('playToEnd');
    const end = {isLoaded: true, didJustFinish: true, isPlaying: false, positionMillis: 30_000};
    expect(onStatus.mock.calls).toEqual(isLooping ? [] : [[expect.objectContaining(end)]]);
  }
});

it('is woken by its clock only while it plays', () => {
  const video = show({statusIntervalMillis: 300});
  act(video.play);
  expect(player.timeUpdateEventInterval).toBe(0.3);
  player.tell('timeUpdate', {currentTime: 1.5});
  expect(onStatus).toHaveBeenLastCalledWith(expect.objectContaining({isPlaying: true, positionMillis: 1500}));
  act(video.pause);
  expect(player.timeUpdateEventInterval).toBe(0);
});

it.each([
  ['plays on', {}, true, true],
  ['stays paused if it was', {}, false, false],
  ['is left to the phone’s own controls', {hasControls: true}, true, false],
])('after a look at another app it %s', (_, props, wasPlaying, isPlaying) => {
  const video = show(props);
  act(video.play);
  if (!wasPlaying) act(video.pause);
  lookAtAnotherApp();
  expect(player.playing).toBe(isPlaying);
});

it.each([
  ['a video that loops', {isLooping: true}, true],
  ['one on the phone', {isLooping: true, uri: 'file:///own.mp4'}, false],
  ['one that plays once', {}, false],
])('keeps from the network: %s', (_, props, useCaching) => {
  show(props);
  expect(useVideoPlayer).toHaveBeenCalledWith(expect.objectContaining({useCaching}), expect.anything());
});
