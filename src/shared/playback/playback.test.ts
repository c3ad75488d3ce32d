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
const removeHeadphones = jest.mocked(headphones.onRemoved).mock.lastCall![0];

const settle = () => new Promise(resolve => setTimeout(resolve));

async function load(uri = 'https://files.test/note.mp4') {
  const sound = await createSound({uri});
  return {sound, player: players.at(-1)!};
}

async function ring() {
  prepareSounds({bellDing: 1}).bellDing.play();
  await settle();
  return players.at(-1)!;
}

afterEach(async () => {
  await stopAndUnload();
  players.length = 0;
});

describe('one sound plays at a time', () => {
  it('also when two are asked for at once', async () => {
    const [first, second, third] = [await load(), await load(), await load()];
    await play(first.sound);
    await Promise.all([play(second.sound), play(third.sound)]);
    expect(players.map(({playing}) => playing)).toEqual([false, false, true]);
    await pause();
    expect(third.player.playing).toBe(false);
  });

  it('also when a bell has rung over the one before', async () => {
    const [note, other] = [await load(), await load()];
    await play(note.sound);
    await ring();
    await play(other.sound);
    expect(players.map(({playing}) => playing)).toEqual([false, true, false]);
  });
});

it('starts a sound again that has played to its end, and lets one in the middle go on', async () => {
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

describe('the end of one sound doesn’t cut off another:', () => {
  it('a bell over a voice note, which can still be paused', async () => {
    const note = await load();
    await play(note.sound);
    const bell = await ring();
    expect([note.player.playing, bell.playing]).toEqual([true, true]);
    bell.finish();
    await settle();
    expect([note.player.playing, bell.isReleased]).toEqual([true, true]);
    await pause();
    expect(note.player.playing).toBe(false);
  });

  it('the sound of a screen that closes while the next one starts', async () => {
    const [closed, next] = [await load(), await load()];
    await play(closed.sound);
    await Promise.all([play(next.sound), closed.sound.unload()]);
    await settle();
    expect(next.player.playing).toBe(true);
  });

  it('nor does waiting for the network', async () => {
    const note = await load();
    await play(note.sound);
    note.player.stall();
    await settle();
    expect(note.player.playing).toBe(true);
    expect(note.sound.getStatus()).toMatchObject({isLoaded: true, isBuffering: true});
  });
});

it('a prepared sound that is stopped early leaves nothing behind', async () => {
  const bell = await ring();
  await stopAndUnload();
  expect(bell.isReleased).toBe(true);
});

it('a prepared sound can be stopped by itself, also while it still loads', async () => {
  const {countTo3, bellDing} = prepareSounds({countTo3: 1, bellDing: 2});
  countTo3.play();
  countTo3.stop();
  bellDing.play();
  await settle();
  countTo3.play();
  await settle();
  countTo3.stop();
  await settle();
  expect(players.map(({playing}) => playing)).toEqual([false, true, false]);
  expect(players.map(({isReleased}) => isReleased)).toEqual([true, false, true]);
  bellDing.stop();
});

it('is silent once it is unloaded, and whatever is asked of it then does no harm', async () => {
  const {sound, player} = await load();
  await play(sound);
  await sound.unload();
  expect(player).toMatchObject({playing: false, isReleased: true});
  await Promise.all([sound.pause(), sound.stop(), sound.setPosition(1000), sound.setRate(2)]);
});

it('a sound ends with the component that has it, even one that was still loading', async () => {
  const {result, rerender, unmount} = renderHook(({uri}: {uri: string}) => useSound(uri), {initialProps: {uri: 'a'}});
  await waitFor(() => expect(result.current.status.isLoaded).toBe(true));
  rerender({uri: 'b'});
  expect(result.current.sound).toBeNull();
  unmount();
  await settle();
  expect(players.map(({isReleased}) => isReleased)).toEqual([true, true]);
});

it('a sound that is shown twice is one, in the same state, until both have gone', async () => {
  const first = renderHook(() => useSound('memo'));
  await waitFor(() => expect(first.result.current.status.isLoaded).toBe(true));
  await act(() => play(first.result.current.sound!));
  const copy = renderHook(() => useSound('memo'));
  expect(copy.result.current.status).toMatchObject({isPlaying: true});
  await settle();
  copy.unmount();
  await settle();
  expect(players).toMatchObject([{playing: true}]);
  first.unmount();
  await settle();
  expect(players).toMatchObject([{playing: false, isReleased: true}]);
});

describe('what starts with sound pauses the rest:', () => {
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

  it('a video, and then a memo again', async () => {
    const note = await load();
    await play(note.sound);
    const video = renderVideo();
    video.result.current(playing);
    await settle();
    expect(note.player.playing).toBe(false);
    await play(note.sound);
    expect(pauseVideo).toHaveBeenCalledTimes(1);
    // What the video says until it has heard of its pause is no new start.
    video.result.current(playing);
    await settle();
    expect(note.player.playing).toBe(true);
  });

  it('a muted video only once it can be heard', async () => {
    const note = await load();
    await play(note.sound);
    const video = renderVideo(true);
    video.result.current(playing);
    await settle();
    expect(note.player.playing).toBe(true);
    await play((await load()).sound);
    expect(pauseVideo).not.toHaveBeenCalled();
    video.rerender({pause: pauseVideo, isMuted: false});
    video.result.current(playing);
    await settle();
    expect(players.some(player => player.playing)).toBe(false);
  });

  it('but no bell, which rings over a video', async () => {
    const video = renderVideo();
    video.result.current(playing);
    const bell = await ring();
    expect(pauseVideo).not.toHaveBeenCalled();
    renderVideo().result.current(playing);
    await settle();
    expect(bell.playing).toBe(true);
  });
});

it('headphones that are pulled out silence what plays, but no bell, and end no recording', async () => {
  const note = await load();
  await play(note.sound);
  const bell = await ring();
  const endRecording = jest.fn();
  mediaPlaybackManager.register('recording', {pause: endRecording});
  removeHeadphones();
  await settle();
  expect([note.player.playing, bell.playing]).toEqual([false, true]);
  expect(endRecording).not.toHaveBeenCalled();
  mediaPlaybackManager.onUnload('recording');
});

it('lowers other apps while anything plays', async () => {
  const {onPlaybackStatusUpdate, onUnload} = mediaPlaybackManager;
  const paused: LoadedStatus = {
    isLoaded: true,
    isPlaying: false,
    isBuffering: false,
    didJustFinish: false,
    positionMillis: 0,
    rate: 1,
  };
  const modeAfter = async (id: string, isPlaying: boolean) => {
    onPlaybackStatusUpdate({id, status: {...paused, isPlaying}});
    await settle();
    return jest.mocked(setAudioModeAsync).mock.lastCall?.[0].interruptionMode;
  };
  expect(await modeAfter('a', false)).toBe('mixWithOthers');
  expect(await modeAfter('a', true)).toBe('duckOthers');
  expect(await modeAfter('b', false)).toBe('duckOthers');
  expect(await modeAfter('a', false)).toBe('mixWithOthers');
  onUnload('a');
  onUnload('b');
});
