import {type AudioPlayer, type AudioStatus, createAudioPlayer} from 'expo-audio';

import {audioSession} from './audioSession';
import type {PlaybackStatus} from './playback.types';
import type {LockScreenInfo, Sound, SoundSource} from './sound.types';

const STATUS_INTERVAL_MS = 250;
/** Players stop a moment before the length that they tell. */
const END_TOLERANCE_MS = 50;

function toStatus(status: AudioStatus, rate: number): PlaybackStatus {
  const {currentTime, duration, didJustFinish, isBuffering, isLoaded, playing, error} = status;
  // Android takes a sound that waits for the network for not loaded.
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

/** Ends when the player knows the sound; fails when the sound can't be played. */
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

/** Ends a player for good. `remove` alone takes it off a list: it would play on, and nothing could stop it any more. */
function end(player: AudioPlayer) {
  player.pause();
  player.remove();
  player.release();
}

export async function createSound(source: SoundSource, lockScreen?: LockScreenInfo): Promise<Sound> {
  // A player that ends its session by itself would cut off whatever else plays.
  const player = createAudioPlayer(source, {updateInterval: STATUS_INTERVAL_MS, keepAudioSessionActive: true});
  let isUnloaded = false;
  let isWanted = false;
  // A phone tells the rate of a paused sound only when that goes on.
  let rate = 1;
  const listeners = new Set<(status: PlaybackStatus) => void>();
  const tell = (status: PlaybackStatus) => listeners.forEach(listener => listener(status));
  try {
    await whenLoaded(player);
  } catch (error) {
    end(player);
    throw error;
  }
  player.addListener('playbackStatusUpdate', status => {
    // What the player said last may arrive after it was removed.
    if (!isUnloaded) tell(toStatus(status, rate));
  });

  /** After its end the phone knows no such player, and says so with an error. */
  const ifLoaded = async (change: () => void | Promise<void>) => {
    if (!isUnloaded) await change();
  };
  const pause = () =>
    ifLoaded(() => {
      isWanted = false;
      player.pause();
    });
  return {
    isOnLockScreen: lockScreen !== undefined,
    play: async () => {
      isWanted = true;
      await audioSession.setActive(true);
      // Paused or ended in the meantime.
      if (isUnloaded || !isWanted) return;
      if (lockScreen) {
        const {title, pictureUrl} = lockScreen;
        const buttons = {showSeekForward: true, showSeekBackward: true};
        player.setActiveForLockScreen(true, {title, artworkUrl: pictureUrl}, buttons);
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
      end(player);
      tell({isLoaded: false});
    },
    setPosition: millis => ifLoaded(() => player.seekTo(millis / 1000)),
    setRate: chosen =>
      ifLoaded(() => {
        rate = chosen;
        player.setPlaybackRate(rate, 'medium');
        tell(toStatus(player.currentStatus, rate));
      }),
    getStatus: () => (isUnloaded ? {isLoaded: false} : toStatus(player.currentStatus, rate)),
    onStatus: listener => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
