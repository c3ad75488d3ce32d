// Not supported in the browser.
export const screenOrientation = {
  unlock: () => undefined,
  followPhone: () => undefined,
  lockToPortrait: () => undefined,
};
