// The app runs the code it was installed with, and no update is available.
export const isEnabled = true;
export const createdAt = null;
export const channel = null;
export const isEmbeddedLaunch = true;
export const checkForUpdateAsync = jest.fn(async () => ({isAvailable: false}));
export const fetchUpdateAsync = jest.fn(async () => ({isNew: false}));
export const reloadAsync = jest.fn(async () => undefined);
