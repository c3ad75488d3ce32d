import {createSound} from '@/platform/sound';

import countTo3 from '../../../assets/audio/assets_sound_3sec.mp3';
import bellDing from '../../../assets/audio/assets_sound_bell_ding.mp3';
import {setCurrentSound} from './playbackManager';
import {startSound} from './startSound';

async function playAsset(asset: number) {
  const sound = await createSound(asset);
  // What played before plays on: a bell may ring over a voice note.
  setCurrentSound(sound);
  let hasStarted = false;
  sound.onStatus(status => {
    if (!status.isLoaded) return;
    hasStarted ||= status.isPlaying || status.didJustFinish;
    // Nobody resumes it, so a pause is its end too.
    if (hasStarted && !status.isPlaying) void sound.unload();
  });
  await startSound(sound);
}

/** `play` starts a sound anew each time and doesn't wait for it. */
export const prepareSounds = <Name extends string>(assets: Record<Name, number>) =>
  Object.fromEntries(
    Object.entries<number>(assets).map(([name, asset]) => [
      name,
      {play: () => void playAsset(asset).catch((error: unknown) => console.warn(error))},
    ]),
  ) as Record<Name, {play: () => void}>;

/** The sounds of the training timers. */
export const preparedSounds = prepareSounds({countTo3, bellDing});
