// The code built into the installed app, and no newer one.
export const isEnabled = true;
export const createdAt = null;
export const channel = null;
export const isEmbeddedLaunch = true;
export const checkForUpdateAsync = jest.fn(async () => ({isAvailable: false}));
export const fetchUpdateAsync = jest.fn(async () => ({isNew: false}));
export const reloadAsync = jest.fn(async () => undefined);
