import {
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  AndroidImportance,
  cancelAllScheduledNotificationsAsync,
  cancelScheduledNotificationAsync,
  clearLastNotificationResponse,
  DEFAULT_ACTION_IDENTIFIER,
  dismissAllNotificationsAsync,
  getAllScheduledNotificationsAsync,
  getExpoPushTokenAsync,
  getLastNotificationResponse,
  getPermissionsAsync,
  type NotificationPermissionsStatus,
  type NotificationResponse,
  requestPermissionsAsync,
  SchedulableTriggerInputTypes,
  scheduleNotificationAsync,
  setAutoServerRegistrationEnabledAsync,
  setBadgeCountAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
  unregisterForNotificationsAsync,
} from 'expo-notifications';

import {createQueue} from './createQueue';
import {createTapBuffer} from './createTapBuffer';
import {keyValueStore} from './keyValueStore';
import type {NotificationPermission, Notifications} from './notifications.types';

setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: false,
    shouldSetBadge: false,
  }),
});

const taps = createTapBuffer();
let lastHandled: string | undefined;

function handleResponse({actionIdentifier, notification: {date, request}}: NotificationResponse) {
  // The system keeps the last response after a restart of the code, and can report the first one twice.
  clearLastNotificationResponse();
  const key = `${request.identifier} ${date}`;
  if (key === lastHandled || actionIdentifier !== DEFAULT_ACTION_IDENTIFIER) return;
  lastHandled = key;
  if (request.content.data) taps.add(request.content.data);
}

addNotificationResponseReceivedListener(handleResponse);
const launchResponse = getLastNotificationResponse();
if (launchResponse) handleResponse(launchResponse);

/** Android also reports "denied" if the app can still ask the user. */
const toPermission = ({status, granted, canAskAgain}: NotificationPermissionsStatus): NotificationPermission => ({
  status: status === 'denied' && canAskAgain && !granted ? 'undetermined' : status,
  granted,
});

/** Registrations and unregistrations run one at a time, so that a logout can't undo the next login's registration. */
const enqueue = createQueue();

const PUSH_SERVICE_TIMEOUT_MS = 20_000;

async function withTimeout<Result>(request: Promise<Result>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The push service did not respond in time')), PUSH_SERVICE_TIMEOUT_MS);
  });
  try {
    return await Promise.race([request, timeout]);
  } finally {
    clearTimeout(timer);
  }
}

async function register(deviceId: string, projectId?: string) {
  const {data} = await getExpoPushTokenAsync({deviceId, projectId});
  // Otherwise the package would register the device again after a logout, with its own id.
  await setAutoServerRegistrationEnabledAsync(false);
  return data;
}

/** Set while the push service may still send the previous user's notifications to this device. */
const UNREGISTRATION_PENDING_KEY = 'PUSH_UNREGISTRATION_PENDING';

async function unregister() {
  keyValueStore.set(UNREGISTRATION_PENDING_KEY, 'true');
  await withTimeout(unregisterForNotificationsAsync());
  keyValueStore.remove(UNREGISTRATION_PENDING_KEY);
}

async function finishUnregistration() {
  if (keyValueStore.get(UNREGISTRATION_PENDING_KEY)) await unregister();
}

async function clearAll() {
  await Promise.all([setBadgeCountAsync(0), dismissAllNotificationsAsync()]);
}

export const notifications: Notifications = {
  getPermission: async () => toPermission(await getPermissionsAsync()),
  requestPermission: async () => toPermission(await requestPermissionsAsync()),
  getPushToken: (deviceId, projectId) => {
    // Checked before the queue runs, because a logout after this call sets the flag for its own unregistration.
    const isUnregistrationPending = keyValueStore.get(UNREGISTRATION_PENDING_KEY);
    return enqueue(async () => {
      if (isUnregistrationPending) await finishUnregistration();
      return withTimeout(register(deviceId, projectId));
    });
  },
  clearVisible: async () => {
    await Promise.all([clearAll(), enqueue(finishUnregistration)]);
  },
  clearOnLogout: async () => {
    // Set before the queue runs, because the app may be closed while an earlier request hangs.
    keyValueStore.set(UNREGISTRATION_PENDING_KEY, 'true');
    await Promise.allSettled([enqueue(unregister), cancelAllScheduledNotificationsAsync(), clearAll()]);
  },
  setChannel: async ({id, name}) => {
    await setNotificationChannelAsync(id, {name, importance: AndroidImportance.DEFAULT, sound: 'default'});
  },
  onReceived: listener => {
    const subscription = addNotificationReceivedListener(({request}) => listener(request.content.data ?? {}));
    return () => subscription.remove();
  },
  onTapped: taps.onTapped,
  scheduleReminder: async ({title, body, data, date, channelId}) => {
    await scheduleNotificationAsync({
      content: {title, body, data},
      trigger: {type: SchedulableTriggerInputTypes.DATE, date, channelId},
    });
  },
  getPendingReminders: async () => {
    const pending = await getAllScheduledNotificationsAsync();
    return pending.map(({identifier, content}) => ({id: identifier, data: content.data ?? {}}));
  },
  cancelReminder: id => cancelScheduledNotificationAsync(id),
};
