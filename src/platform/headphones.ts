import {NativeModule, requireOptionalNativeModule} from 'expo';

declare class HeadphonesModule extends NativeModule<{removed: () => void}> {}

// See `modules/headphones`. Only Android needs it, because iOS pauses automatically. It is optional, because an over-the-air
// update can run in an older app that doesn't include it.
const module = requireOptionalNativeModule<HeadphonesModule>('Headphones');

export const headphones = {
  /** Called when headphones are disconnected. Pause then, or the sound continues on the loudspeaker. */
  onRemoved: (listener: () => void): void => void module?.addListener('removed', listener),
};
