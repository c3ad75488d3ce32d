// A page turns with the device.
export const screenOrientation = {
  unlock: () => undefined,
  followPhone: () => undefined,
  lockToPortrait: () => undefined,
};
