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
  /** To the next speed; after the last one comes the first. */
  incrementSpeed: () => void;
}

interface FailedPlayer {
  tag: 'Error';
  message: string;
  /** Asks for the file's address anew and loads it again. */
  retry: () => void;
}

export type AudioPlayerState = 'Unloaded' | LoadedPlayer | FailedPlayer;

function stateOf({didJustFinish, isBuffering, isPlaying}: LoadedStatus) {
  if (didJustFinish) return 'Finished';
  if (isBuffering) return 'Loading';
  return isPlaying ? 'Playing' : 'Paused';
}

/**
 * One sound, for `usePlaybackManager` to play. A new signature on its address doesn't load it anew. With `lockScreen` it plays on
 * while the phone is locked, and can be paused there.
 */
export function useAudioPlayer(source: SoundSource, lockScreen?: LockScreenInfo): AudioPlayerState {
  const isAsset = typeof source === 'number';
  const {address, attempt, renew} = usePlayableUrl(isAsset ? '' : source.uri);
  const {sound, status} = useSound(isAsset ? source : address, attempt, lockScreen);

  const error = status.isLoaded ? undefined : status.error;
  // An address expires: the first failure is nothing to tell anybody.
  const isRenewing = error !== undefined && attempt === 0 && !isAsset;
  useEffect(() => {
    if (error === undefined) return;
    console.log('useAudioPlayer: audio loading error', error);
    if (isRenewing) void renew();
    // oxlint-disable-next-line react/exhaustive-deps -- once for each failure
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
    state: stateOf(status),
    speedLabel: `x${status.rate}`,
    incrementSpeed: () => {
      const next = speeds[(speeds.indexOf(status.rate) + 1) % speeds.length]!;
      sound.setRate(next).catch((failure: unknown) => console.warn(failure));
    },
  };
}
