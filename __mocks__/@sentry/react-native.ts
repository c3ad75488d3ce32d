// The package keeps timers running after a test has ended.
const scope = {clear: jest.fn()};

export const init = jest.fn();
export const captureException = jest.fn(() => 'event-id');
export const captureMessage = jest.fn(() => 'event-id');
export const addBreadcrumb = jest.fn();
export const setTag = jest.fn();
export const setUser = jest.fn();
export const getCurrentScope = () => scope;
export const getIsolationScope = () => scope;
