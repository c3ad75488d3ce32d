import {audioSession} from '@/platform/audioSession';
import type {LoadedStatus, PlaybackStatus} from '@/platform/playback.types';
import type {Sound} from '@/platform/sound.types';

import {mediaPlaybackManager} from './mediaPlaybackManager';
import {playbackManager} from './playbackManager';
import {prepareSounds} from './preparedSounds';

let mockCreated: ReturnType<typeof createFakeSound>;
jest.mock('@/platform/sound', () => ({createSound: async () => mockCreated.sound}));
jest.mock('@/platform/audioSession', () => ({
  audioSession: {setMode: jest.fn(async () => undefined), setActive: jest.fn(async () => undefined)},
}));

const LENGTH = 4000;
const paused: LoadedStatus = {
  isLoaded: true,
  isPlaying: false,
  isBuffering: false,
  didJustFinish: false,
  positionMillis: 0,
  rate: 1,
};

/** A sound that tells its status as a real one does. */
function createFakeSound() {
  const listeners = new Set<(status: PlaybackStatus) => void>();
  let status: PlaybackStatus = {...paused, durationMillis: LENGTH};
  const change = (part: Partial<LoadedStatus>) => {
    if (!status.isLoaded) throw new Error('Unloaded');
    status = {...status, didJustFinish: false, ...part};
    listeners.forEach(listener => listener(status));
  };
  const sound: Sound = {
    play: async () => change({isPlaying: true}),
    pause: async () => change({isPlaying: false}),
    stop: async () => change({isPlaying: false, positionMillis: 0}),
    unload: async () => {
      status = {isLoaded: false};
      listeners.forEach(listener => listener(status));
    },
    setPosition: async positionMillis => change({positionMillis}),
    setRate: async rate => change({rate}),
    getStatus: () => status,
    onStatus: listener => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
  return {
    sound,
    finish: () => change({isPlaying: false, didJustFinish: true, positionMillis: LENGTH}),
    isPlaying: () => status.isLoaded && status.isPlaying,
    position: () => status.isLoaded && status.positionMillis,
  };
}

const {play, pause, stopAndUnload} = playbackManager;
const settle = () => new Promise(resolve => setTimeout(resolve));

beforeEach(() => jest.clearAllMocks());

it('plays one sound at a time, also when two are asked for at once', async () => {
  const [first, second, third] = [createFakeSound(), createFakeSound(), createFakeSound()];
  await play(first.sound);
  await Promise.all([play(second.sound), play(third.sound)]);
  expect([first, second, third].map(({isPlaying}) => isPlaying())).toEqual([false, false, true]);
  await pause();
  expect(third.isPlaying()).toBe(false);
});

it('starts a sound again that has played to its end, and lets one in the middle go on', async () => {
  const note = createFakeSound();
  await play(note.sound);
  note.finish();
  await play(note.sound);
  expect(note.position()).toBe(0);
  await note.sound.setPosition(1500);
  await pause();
  await play(note.sound);
  expect(note.position()).toBe(1500);
});

it('a bell rings over a voice note, and its end doesn’t cut the note off', async () => {
  const note = createFakeSound();
  mockCreated = createFakeSound();
  const bell = mockCreated;
  await play(note.sound);
  prepareSounds({bellDing: 1}).bellDing.play();
  await settle();
  expect([note.isPlaying(), bell.isPlaying()]).toEqual([true, true]);

  bell.finish();
  await settle();
  expect(bell.sound.getStatus().isLoaded).toBe(false);
  expect(note.isPlaying()).toBe(true);
  expect(audioSession.setActive).not.toHaveBeenCalled();

  await note.sound.unload();
  expect(audioSession.setActive).toHaveBeenCalledWith(false);
});

it('a prepared sound that is stopped early leaves nothing behind', async () => {
  mockCreated = createFakeSound();
  prepareSounds({countTo3: 1}).countTo3.play();
  await settle();
  await stopAndUnload();
  expect(mockCreated.sound.getStatus().isLoaded).toBe(false);
  expect(audioSession.setActive).toHaveBeenCalledWith(false);
});

it('lowers other apps while anything plays, and ends the session with the last that plays', () => {
  const {onPlaybackStatusUpdate, onUnload} = mediaPlaybackManager;
  onPlaybackStatusUpdate({id: 'a', status: {...paused, isPlaying: true}});
  onPlaybackStatusUpdate({id: 'b', status: paused});
  expect(audioSession.setMode).toHaveBeenLastCalledWith({interruptionMode: 'duckOthers'});
  onUnload('b');
  expect(audioSession.setActive).not.toHaveBeenCalled();
  onPlaybackStatusUpdate({id: 'b', status: paused});
  onUnload('a');
  expect(audioSession.setActive).toHaveBeenCalledWith(false);
  onUnload('b');
});
