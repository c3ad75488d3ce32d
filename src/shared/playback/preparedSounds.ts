import {createSound} from '@/platform/sound';

import countTo3 from '../../../assets/audio/assets_sound_3sec.mp3';
import bellDing from '../../../assets/audio/assets_sound_bell_ding.mp3';
import {setCurrentSound} from './playbackManager';
import {startSound} from './startSound';

async function playAsset(asset: number, stopped: AbortSignal) {
  const sound = await createSound(asset);
  const unload = () => void sound.unload();
  if (stopped.aborted) return unload();
  stopped.addEventListener('abort', unload);
  // Don't pause the previous sound: a bell may ring over a voice memo.
  setCurrentSound(sound);
  let hasStarted = false;
  sound.onStatus(status => {
    if (!status.isLoaded) return;
    hasStarted ||= status.isPlaying || status.didJustFinish;
    // Nothing resumes it, so treat a pause as the end.
    if (hasStarted && !status.isPlaying) unload();
  });
  await startSound(sound, {mixesWithOthers: true});
}

function prepareSound(asset: number) {
  let latestPlay: AbortController | undefined;
  return {
    play: () => {
      latestPlay = new AbortController();
      playAsset(asset, latestPlay.signal).catch((error: unknown) => console.warn(error));
    },
    stop: () => latestPlay?.abort(),
  };
}

/**
 * `play` restarts the sound and returns immediately. `stop` ends the latest `play`, even while the sound is still
 * loading.
 */
export const prepareSounds = <Name extends string>(assets: Record<Name, number>) =>
  Object.fromEntries(Object.entries<number>(assets).map(([name, asset]) => [name, prepareSound(asset)])) as Record<
    Name,
    ReturnType<typeof prepareSound>
  >;

export const preparedSounds = prepareSounds({countTo3, bellDing});
