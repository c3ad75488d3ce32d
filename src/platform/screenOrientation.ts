import {lockAsync, OrientationLock, unlockAsync} from 'expo-screen-orientation';

import {IS_ANDROID} from './target';

// The iPhone's full-screen player turns by itself.
const onAndroid = (change: () => Promise<void>) => {
  if (IS_ANDROID) change().catch((error: unknown) => console.warn(error));
};

/** The app stands upright. While a video fills the screen, or is filmed, it may turn with the phone. */
export const screenOrientation = {
  unlock: () => onAndroid(unlockAsync),
  /** Also where the phone's own lock would keep it upright. */
  followPhone: () => onAndroid(() => lockAsync(OrientationLock.ALL)),
  lockToPortrait: () => onAndroid(() => lockAsync(OrientationLock.PORTRAIT_UP)),
};
