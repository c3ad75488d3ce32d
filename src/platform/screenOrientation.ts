import {lockAsync, OrientationLock, unlockAsync} from 'expo-screen-orientation';

import {IS_ANDROID} from './target';

// The iPhone's full-screen player turns by itself.
const onAndroid = (change: () => Promise<void>) => {
  if (IS_ANDROID) change().catch((error: unknown) => console.warn(error));
};

/** The app stands upright. While a video fills the screen, it may turn with the phone. */
export const screenOrientation = {
  unlock: () => onAndroid(unlockAsync),
  lockToPortrait: () => onAndroid(() => lockAsync(OrientationLock.PORTRAIT_UP)),
};
