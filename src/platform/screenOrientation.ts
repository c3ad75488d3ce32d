import {lockAsync, OrientationLock, unlockAsync} from 'expo-screen-orientation';

import {IS_ANDROID} from './target';

// The full-screen player on iOS rotates automatically.
const onAndroid = (change: () => Promise<void>) => {
  if (IS_ANDROID) change().catch((error: unknown) => console.warn(error));
};

/** The app is locked to portrait, except while playing a full-screen video or recording one. */
export const screenOrientation = {
  unlock: () => onAndroid(unlockAsync),
  /** Ignores the system's rotation lock. */
  followPhone: () => onAndroid(() => lockAsync(OrientationLock.ALL)),
  lockToPortrait: () => onAndroid(() => lockAsync(OrientationLock.PORTRAIT_UP)),
};
