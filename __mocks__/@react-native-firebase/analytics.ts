/**
 * Records analytics calls for tests to inspect, and sends nothing.
 */
export const getAnalytics = jest.fn();
export const logEvent = jest.fn();
export const resetAnalyticsData = jest.fn();
export const setUserId = jest.fn();
export const setUserProperties = jest.fn();
