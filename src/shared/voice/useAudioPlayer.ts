import {useEffect} from 'react';

import type {LoadedStatus} from '@/platform/playback.types';
import type {LockScreenInfo, Sound, SoundSource} from '@/platform/sound.types';
import {usePlayableUrl, useSound} from '@/shared/playback';

const speeds = [1, 1.5, 2];

export interface LoadedPlayer {
  tag: 'Loaded';
  status: LoadedStatus;
  sound: Sound;
  state: 'Finished' | 'Loading' | 'Playing' | 'Paused';
  /** "x1", "x1.5" or "x2". */
  speedLabel: string;
  incrementSpeed: () => void;
}

interface FailedPlayer {
  tag: 'Error';
  message: string;
  /** Fetches a new URL and reloads the sound. */
  retry: () => void;
}

export type AudioPlayerState = 'Unloaded' | LoadedPlayer | FailedPlayer;

function getState({didJustFinish, isBuffering, isPlaying}: LoadedStatus) {
  if (didJustFinish) return 'Finished';
  if (isBuffering) return 'Loading';
  return isPlaying ? 'Playing' : 'Paused';
}

/**
 * Loads one sound for `usePlaybackManager` to play. A new signature in its URL doesn't reload it. With `lockScreen` it
 * keeps playing while the phone is locked.
 */
export function useAudioPlayer(source: SoundSource, lockScreen?: LockScreenInfo): AudioPlayerState {
  const isAsset = typeof source === 'number';
  const {url, attempt, renew} = usePlayableUrl(isAsset ? '' : source.uri);
  const {sound, status} = useSound(isAsset ? source : url, attempt, lockScreen);

  const error = status.isLoaded ? undefined : status.error;
  // The URL may have expired. Renew it once before showing an error.
  const isRenewing = error !== undefined && attempt === 0 && !isAsset;
  useEffect(() => {
    if (error === undefined) return;
    console.log('useAudioPlayer: audio loading error', error);
    if (isRenewing) void renew();
    // oxlint-disable-next-line react/exhaustive-deps -- once per failure
  }, [error, attempt]);

  const hasFinished = status.isLoaded && status.didJustFinish;
  useEffect(() => {
    if (hasFinished) sound?.stop().catch((failure: unknown) => console.warn(failure));
  }, [hasFinished, sound]);

  if (error !== undefined && !isRenewing) {
    return {tag: 'Error', message: sound ? error : 'Loading error', retry: () => void renew()};
  }
  if (!sound || !status.isLoaded) return 'Unloaded';
  return {
    tag: 'Loaded',
    status,
    sound,
    state: getState(status),
    speedLabel: `x${status.rate}`,
    incrementSpeed: () => {
      const next = speeds[(speeds.indexOf(status.rate) + 1) % speeds.length]!;
      sound.setRate(next).catch((failure: unknown) => console.warn(failure));
    },
  };
}
