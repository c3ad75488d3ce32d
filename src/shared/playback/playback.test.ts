import {renderHook, waitFor} from '@testing-library/react-native';
import {setAudioModeAsync} from 'expo-audio';

import type {LoadedStatus} from '@/platform/playback.types';
import {createSound} from '@/platform/sound';

import {players} from '../../../__mocks__/expo-audio';
import {mediaPlaybackManager} from './mediaPlaybackManager';
import {playbackManager} from './playbackManager';
import {prepareSounds} from './preparedSounds';
import {useSound} from './useSound';

const {play, pause, stopAndUnload} = playbackManager;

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
    expect([note.player.playing, bell.isRemoved]).toEqual([true, true]);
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
  expect(bell.isRemoved).toBe(true);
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
  expect(players.map(({isRemoved}) => isRemoved)).toEqual([true, false, true]);
  bellDing.stop();
});

it('a sound ends with the component that has it, even one that was still loading', async () => {
  const {result, rerender, unmount} = renderHook(({uri}: {uri: string}) => useSound(uri), {initialProps: {uri: 'a'}});
  await waitFor(() => expect(result.current.status.isLoaded).toBe(true));
  rerender({uri: 'b'});
  expect(result.current.sound).toBeNull();
  unmount();
  await settle();
  expect(players.map(({isRemoved}) => isRemoved)).toEqual([true, true]);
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
