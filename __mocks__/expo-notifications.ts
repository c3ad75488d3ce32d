// The user hasn't been asked for permission yet.
const permission = {status: 'undetermined', granted: false};
/**
 * Shared by both listener mocks. They don't keep the listener, so a test has to take it from the
 * mock's calls to deliver a notification.
 */
const subscription = {remove: () => undefined};

export const DEFAULT_ACTION_IDENTIFIER = 'default';
export const AndroidImportance = {DEFAULT: 5};
export const SchedulableTriggerInputTypes = {DATE: 'date'};

export const setNotificationHandler = jest.fn();
export const getPermissionsAsync = jest.fn(async () => permission);
/**
 * Asking changes nothing: the answer is still undetermined. A test of a granted permission has to
 * override the result.
 */
export const requestPermissionsAsync = jest.fn(async () => permission);
export const getExpoPushTokenAsync = jest.fn(async () => ({data: 'push-token'}));
export const setAutoServerRegistrationEnabledAsync = jest.fn(async () => undefined);
export const unregisterForNotificationsAsync = jest.fn(async () => undefined);
export const setBadgeCountAsync = jest.fn(async () => true);
export const dismissAllNotificationsAsync = jest.fn(async () => undefined);
export const setNotificationChannelAsync = jest.fn(async () => null);
export const addNotificationReceivedListener = jest.fn(() => subscription);
export const addNotificationResponseReceivedListener = jest.fn(() => subscription);
/**
 * Null means that no tap on a notification opened the app.
 */
export const getLastNotificationResponse = jest.fn(() => null);
export const clearLastNotificationResponse = jest.fn();
/**
 * Each call resolves to the same identifier, so it can't tell two reminders apart.
 */
export const scheduleNotificationAsync = jest.fn(async () => 'reminder');
/**
 * Stays empty after scheduling, because nothing is recorded.
 */
export const getAllScheduledNotificationsAsync = jest.fn(async () => []);
export const cancelScheduledNotificationAsync = jest.fn(async () => undefined);
export const cancelAllScheduledNotificationsAsync = jest.fn(async () => undefined);
