import {type AudioPlayer, type AudioStatus, createAudioPlayer} from 'expo-audio';

import {audioSession} from './audioSession';
import type {PlaybackStatus} from './playback.types';
import type {LockScreenInfo, Sound, SoundSource} from './sound.types';

const STATUS_INTERVAL_MS = 250;
/** Players stop slightly before the reported duration. */
const END_TOLERANCE_MS = 50;

function toStatus(status: AudioStatus, rate: number): PlaybackStatus {
  const {currentTime, duration, didJustFinish, isBuffering, isLoaded, playing, error} = status;
  // Android reports `isLoaded: false` while buffering.
  if (error || !(isLoaded || isBuffering)) return {isLoaded: false, error: error ?? undefined};
  const durationMillis = duration > 0 ? Math.round(duration * 1000) : undefined;
  const position = Math.round(currentTime * 1000);
  const isAtEnd = durationMillis !== undefined && durationMillis - position < END_TOLERANCE_MS;
  return {
    isLoaded: true,
    isPlaying: playing,
    isBuffering,
    didJustFinish,
    positionMillis: isAtEnd ? durationMillis : position,
    durationMillis,
    rate,
  };
}

/** Rejects if the sound can't be played. */
function whenLoaded(player: AudioPlayer) {
  if (player.isLoaded) return Promise.resolve();
  return new Promise<void>((resolve, reject) => {
    const subscription = player.addListener('playbackStatusUpdate', ({isLoaded, error}) => {
      if (!isLoaded && !error) return;
      subscription.remove();
      if (error) reject(new Error(error));
      else resolve();
    });
  });
}

/** `remove` alone doesn't stop the sound: it would continue to play without any way to stop it. */
function destroy(player: AudioPlayer) {
  player.pause();
  player.remove();
  player.release();
}

export async function createSound(source: SoundSource, lockScreen?: LockScreenInfo): Promise<Sound> {
  // Otherwise, the end of one sound would deactivate the audio session and stop all others.
  const player = createAudioPlayer(source, {updateInterval: STATUS_INTERVAL_MS, keepAudioSessionActive: true});
  let isUnloaded = false;
  let shouldPlay = false;
  // Stored here, because the player doesn't report a new rate while paused.
  let rate = 1;
  const listeners = new Set<(status: PlaybackStatus) => void>();
  const notify = (status: PlaybackStatus) => listeners.forEach(listener => listener(status));
  try {
    await whenLoaded(player);
  } catch (error) {
    destroy(player);
    throw error;
  }
  player.addListener('playbackStatusUpdate', status => {
    // Late events can arrive after the player was removed.
    if (!isUnloaded) notify(toStatus(status, rate));
  });

  /** Calls to a player that was removed would throw. */
  const ifLoaded = async (change: () => void | Promise<void>) => {
    if (!isUnloaded) await change();
  };
  const pause = () =>
    ifLoaded(() => {
      shouldPlay = false;
      player.pause();
    });
  return {
    isOnLockScreen: lockScreen !== undefined,
    play: async () => {
      shouldPlay = true;
      await audioSession.setActive(true);
      // Paused or unloaded in the meantime.
      if (isUnloaded || !shouldPlay) return;
      if (lockScreen) {
        const {title, artworkUrl} = lockScreen;
        const buttons = {showSeekForward: true, showSeekBackward: true};
        player.setActiveForLockScreen(true, {title, artworkUrl}, buttons);
      }
      player.play();
    },
    pause,
    stop: async () => {
      await pause();
      await ifLoaded(() => player.seekTo(0));
    },
    unload: async () => {
      if (isUnloaded) return;
      isUnloaded = true;
      if (lockScreen) player.clearLockScreenControls();
      destroy(player);
      notify({isLoaded: false});
    },
    setPosition: millis => ifLoaded(() => player.seekTo(millis / 1000)),
    setRate: newRate =>
      ifLoaded(() => {
        rate = newRate;
        player.setPlaybackRate(rate, 'medium');
        notify(toStatus(player.currentStatus, rate));
      }),
    getStatus: () => (isUnloaded ? {isLoaded: false} : toStatus(player.currentStatus, rate)),
    onStatus: listener => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
