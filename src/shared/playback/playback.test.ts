/*
 * Tests how the sound functions, the prepared bells, `useSound` and the registry of playing
 * sources work together, on top of a mocked `expo-audio`. Sounds are started through the real
 * code, and the tests then read the mocked `players`, which are listed in order of creation. The
 * modules keep their state from one test to the next, so each test has to leave nothing playing.
 * Much of the work continues after a call has returned, which is why `settle` precedes many
 * expectations.
 */
import {act, renderHook, waitFor} from '@testing-library/react-native';
import {setAudioModeAsync} from 'expo-audio';

import {headphones} from '@/platform/headphones';
import type {LoadedStatus} from '@/platform/playback.types';
import {createSound} from '@/platform/sound';

import {players} from '../../../__mocks__/expo-audio';
import {mediaPlaybackManager} from './mediaPlaybackManager';
import {playbackManager} from './playbackManager';
import {prepareSounds} from './preparedSounds';
import {useRegisteredVideo} from './useRegisteredVideo';
import {useSound} from './useSound';

const {play, pause, stopAndUnload} = playbackManager;

jest.mock('@/platform/headphones', () => ({headphones: {onRemoved: jest.fn()}}));
/**
 * `mediaPlaybackManager` adds its listener once, on import. Take it here, before `clearAllMocks`
 * below erases the recorded call.
 */
const removeHeadphones = jest.mocked(headphones.onRemoved).mock.lastCall![0];

/**
 * A timer fires only after the promise callbacks that are already queued, so pending loads, pauses
 * and unloads on mocks get to finish.
 */
const settle = () => new Promise(resolve => setTimeout(resolve));

/**
 * Await one call before the next: the player is found as the newest in the list.
 */
async function load(uri = 'https://files.test/note.mp4') {
  const sound = await createSound({uri});
  return {sound, player: players.at(-1)!};
}

/**
 * `play` returns before the bell has loaded, so its player is looked up only after settling.
 */
async function ring() {
  prepareSounds({bellDing: 1}).bellDing.play();
  await settle();
  return players.at(-1)!;
}

// Unloads only the current sound. The array is emptied in place because the mock holds the same
// one.
afterEach(async () => {
  await stopAndUnload();
  players.length = 0;
});

describe('playbackManager', () => {
  // While `play(second)` waits for the first sound to pause, `play(third)` replaces
  // `requestedSound`, so the second returns without starting.
  it('plays only the last sound if two are requested at once', async () => {
    const [first, second, third] = [await load(), await load(), await load()];
    await play(first.sound);
    await Promise.all([play(second.sound), play(third.sound)]);
    expect(players.map(({playing}) => playing)).toEqual([false, false, true]);
    await pause();
    expect(third.player.playing).toBe(false);
  });

  // Two mechanisms are needed. The bell became the current sound, so `play` pauses it directly,
  // while the note is paused by the registry, which leaves bells alone.
  it('pauses both the previous sound and the bell that rang over it', async () => {
    const [note, other] = [await load(), await load()];
    await play(note.sound);
    await ring();
    await play(other.sound);
    expect(players.map(({playing}) => playing)).toEqual([false, true, false]);
  });
});

// At the end, position equals duration, so `play` seeks to 0 first. At 1500 ms it doesn't, and the
// player resumes at 1.5 s.
it('restarts a finished sound, but resumes a paused one', async () => {
  const [note, other] = [await load(), await load()];
  await play(note.sound);
  note.player.finish();
  await play(other.sound);
  await play(note.sound);
  expect(note.player).toMatchObject({playing: true, currentTime: 0});
  await note.sound.setPosition(1500);
  await pause();
  await play(note.sound);
  expect(note.player).toMatchObject({playing: true, currentTime: 1.5});
});

describe('uninterrupted playback', () => {
  it('continues a voice memo after a bell has rung over it', async () => {
    const note = await load();
    await play(note.sound);
    const bell = await ring();
    expect([note.player.playing, bell.playing]).toEqual([true, true]);
    bell.finish();
    await settle();
    expect([note.player.playing, bell.isReleased]).toEqual([true, true]);
    // The current sound is still the bell, now unloaded, so `pause` falls back to the last sound
    // started by `play`.
    await pause();
    expect(note.player.playing).toBe(false);
  });

  // Unloading a sound deactivates the audio session if no source counts as playing. `startSound`
  // therefore reports the new sound as playing before it calls `play`.
  it('continues when the previous screen unloads its sound', async () => {
    const [closed, next] = [await load(), await load()];
    await play(closed.sound);
    await Promise.all([play(next.sound), closed.sound.unload()]);
    await settle();
    expect(next.player.playing).toBe(true);
  });

  it('continues while the sound is buffering', async () => {
    const note = await load();
    await play(note.sound);
    note.player.stall();
    await settle();
    expect(note.player.playing).toBe(true);
    expect(note.sound.getStatus()).toMatchObject({isLoaded: true, isBuffering: true});
  });
});

it('unloads a prepared sound that is stopped early', async () => {
  const bell = await ring();
  await stopAndUnload();
  expect(bell.isReleased).toBe(true);
});

it('stops one prepared sound without affecting others, even while it is loading', async () => {
  const {countTo3, bellDing} = prepareSounds({countTo3: 1, bellDing: 2});
  countTo3.play();
  // Nothing listens for the abort yet. `playAsset` sees it once the sound has loaded, and unloads
  // without playing.
  countTo3.stop();
  bellDing.play();
  await settle();
  countTo3.play();
  await settle();
  countTo3.stop();
  await settle();
  expect(players.map(({playing}) => playing)).toEqual([false, true, false]);
  expect(players.map(({isReleased}) => isReleased)).toEqual([true, false, true]);
  // The second `countTo3` was the last to become current, so `afterEach` wouldn't reach this bell.
  bellDing.stop();
});

it('ignores calls on an unloaded sound', async () => {
  const {sound, player} = await load();
  await play(sound);
  await sound.unload();
  expect(player).toMatchObject({playing: false, isReleased: true});
  // A call that rejects would fail the test here, so no `expect` is needed.
  await Promise.all([sound.pause(), sound.stop(), sound.setPosition(1000), sound.setRate(2)]);
});

it('unloads a sound on unmount, even if it is still loading', async () => {
  const {result, rerender, unmount} = renderHook(({uri}: {uri: string}) => useSound(uri), {initialProps: {uri: 'a'}});
  await waitFor(() => expect(result.current.status.isLoaded).toBe(true));
  rerender({uri: 'b'});
  // The state still holds the sound of `a`, but the hook compares sources while rendering and
  // hides it at once.
  expect(result.current.sound).toBeNull();
  unmount();
  // `b` was still loading at unmount. Its release waits for the load, then unloads it.
  await settle();
  expect(players.map(({isReleased}) => isReleased)).toEqual([true, true]);
});

it('shares a sound between two components until both unmount', async () => {
  const first = renderHook(() => useSound('memo'));
  await waitFor(() => expect(first.result.current.status.isLoaded).toBe(true));
  await act(() => play(first.result.current.sound!));
  const copy = renderHook(() => useSound('memo'));
  // No waiting: the first render already finds the loaded sound in the shared map.
  expect(copy.result.current.status).toMatchObject({isPlaying: true});
  await settle();
  copy.unmount();
  await settle();
  // Also proves that no second player was created, as `toMatchObject` compares array lengths.
  expect(players).toMatchObject([{playing: true}]);
  first.unmount();
  await settle();
  expect(players).toMatchObject([{playing: false, isReleased: true}]);
});

describe('mediaPlaybackManager', () => {
  const playing: LoadedStatus = {
    isLoaded: true,
    isPlaying: true,
    isBuffering: false,
    didJustFinish: false,
    positionMillis: 0,
    rate: 1,
  };
  const pauseVideo = jest.fn();
  const renderVideo = (isMuted = false) => renderHook(useRegisteredVideo, {initialProps: {pause: pauseVideo, isMuted}});
  beforeEach(() => jest.clearAllMocks());

  it('pauses a memo when a video starts, and vice versa', async () => {
    const note = await load();
    await play(note.sound);
    const video = renderVideo();
    video.result.current(playing);
    await settle();
    expect(note.player.playing).toBe(false);
    await play(note.sound);
    // The mocked pause reports no status, so the registry still holds the video as audible. Only a
    // change from silent to audible pauses others.
    expect(pauseVideo).toHaveBeenCalledTimes(1);
    // A status from before the pause doesn't count as a new start.
    video.result.current(playing);
    await settle();
    expect(note.player.playing).toBe(true);
  });

  it('ignores a muted video until it is unmuted', async () => {
    const note = await load();
    await play(note.sound);
    const video = renderVideo(true);
    video.result.current(playing);
    await settle();
    expect(note.player.playing).toBe(true);
    // Starting this memo does call the pause callback of the video, but the hook skips it while
    // muted.
    await play((await load()).sound);
    expect(pauseVideo).not.toHaveBeenCalled();
    video.rerender({pause: pauseVideo, isMuted: false});
    video.result.current(playing);
    await settle();
    expect(players.some(player => player.playing)).toBe(false);
  });

  it('lets a bell and a video play at the same time', async () => {
    const video = renderVideo();
    video.result.current(playing);
    const bell = await ring();
    expect(pauseVideo).not.toHaveBeenCalled();
    // Comes after the expectation because this second video pauses the first one through the same
    // mock.
    renderVideo().result.current(playing);
    await settle();
    expect(bell.playing).toBe(true);
  });
});

it('pauses playback when the headphones are removed, but not bells or recordings', async () => {
  const note = await load();
  await play(note.sound);
  const bell = await ring();
  const endRecording = jest.fn();
  // Without a status update the recording never counts as playing, and the headphones listener
  // only goes through playing sources.
  mediaPlaybackManager.register('recording', {pause: endRecording});
  removeHeadphones();
  await settle();
  expect([note.player.playing, bell.playing]).toEqual([false, true]);
  expect(endRecording).not.toHaveBeenCalled();
  mediaPlaybackManager.onUnload('recording');
});

it('ducks other apps only while something is playing', async () => {
  const {onPlaybackStatusUpdate, onUnload} = mediaPlaybackManager;
  const paused: LoadedStatus = {
    isLoaded: true,
    isPlaying: false,
    isBuffering: false,
    didJustFinish: false,
    positionMillis: 0,
    rate: 1,
  };
  // An update for an unknown id adds it to the registry, so `register` isn't needed. The first
  // expectation relies on earlier tests having left nothing playing.
  const modeAfter = async (id: string, isPlaying: boolean) => {
    onPlaybackStatusUpdate({id, status: {...paused, isPlaying}});
    await settle();
    return jest.mocked(setAudioModeAsync).mock.lastCall?.[0].interruptionMode;
  };
  expect(await modeAfter('a', false)).toBe('mixWithOthers');
  expect(await modeAfter('a', true)).toBe('duckOthers');
  // `b` is paused, but `a` still plays, and one playing source is enough to duck.
  expect(await modeAfter('b', false)).toBe('duckOthers');
  expect(await modeAfter('a', false)).toBe('mixWithOthers');
  onUnload('a');
  onUnload('b');
});
