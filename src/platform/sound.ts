import {type AudioPlayer, type AudioStatus, createAudioPlayer} from 'expo-audio';

import {audioSession} from './audioSession';
import type {PlaybackStatus} from './playback.types';
import type {LockScreenInfo, Sound, SoundSource} from './sound.types';

const STATUS_INTERVAL_MS = 250;
/** Players stop a moment before the length that they tell. */
const END_TOLERANCE_MS = 50;

function toStatus(status: AudioStatus): PlaybackStatus {
  const {currentTime, duration, didJustFinish, isBuffering, isLoaded, playbackRate, playing, error} = status;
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
    rate: playbackRate,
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

export async function createSound(source: SoundSource, lockScreen?: LockScreenInfo): Promise<Sound> {
  // A player that ends its session by itself would cut off whatever else plays.
  const player = createAudioPlayer(source, {updateInterval: STATUS_INTERVAL_MS, keepAudioSessionActive: true});
  let isUnloaded = false;
  const listeners = new Set<(status: PlaybackStatus) => void>();
  try {
    await whenLoaded(player);
  } catch (error) {
    player.remove();
    throw error;
  }
  player.addListener('playbackStatusUpdate', status => {
    // What the player said last may arrive after it was removed.
    if (!isUnloaded) listeners.forEach(listener => listener(toStatus(status)));
  });

  const pause = async () => player.pause();
  return {
    isOnLockScreen: lockScreen !== undefined,
    play: async () => {
      await audioSession.setActive(true);
      if (isUnloaded) return;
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
      await player.seekTo(0);
    },
    unload: async () => {
      if (isUnloaded) return;
      isUnloaded = true;
      if (lockScreen) player.clearLockScreenControls();
      player.remove();
      listeners.forEach(listener => listener({isLoaded: false}));
    },
    setPosition: millis => player.seekTo(millis / 1000),
    setRate: async rate => player.setPlaybackRate(rate, 'medium'),
    getStatus: () => (isUnloaded ? {isLoaded: false} : toStatus(player.currentStatus)),
    onStatus: listener => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
