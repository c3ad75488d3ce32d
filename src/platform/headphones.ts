import {NativeModule, requireOptionalNativeModule} from 'expo';

declare class HeadphonesModule extends NativeModule<{removed: () => void}> {}

// In `modules/headphones`, for Android alone: an iPhone pauses by itself. An update over the air may run without it, too.
const module = requireOptionalNativeModule<HeadphonesModule>('Headphones');

export const headphones = {
  /** Told when headphones are pulled out or lose their connection: from then on what plays is heard by everybody. */
  onRemoved: (listener: () => void): void => void module?.addListener('removed', listener),
};
