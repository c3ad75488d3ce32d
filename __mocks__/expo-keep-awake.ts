/**
 * Lets code request and release wakefulness without touching a native module.
 */
export const activateKeepAwakeAsync = jest.fn(async () => undefined);
export const deactivateKeepAwake = jest.fn(async () => undefined);
