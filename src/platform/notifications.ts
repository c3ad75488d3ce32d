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

import type {NotificationPermission, Notifications} from './notifications.types';
import {createTapInbox} from './notificationTaps';
import {createTurns} from './turns';

setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: false,
    shouldSetBadge: false,
  }),
});

const taps = createTapInbox();
let lastHandled: string | undefined;

function handleResponse({actionIdentifier, notification: {date, request}}: NotificationResponse) {
  // The phone keeps the last response, also while the app's code starts anew, and may report the first one twice.
  clearLastNotificationResponse();
  const key = `${request.identifier} ${date}`;
  if (key === lastHandled || actionIdentifier !== DEFAULT_ACTION_IDENTIFIER) return;
  lastHandled = key;
  if (request.content.data) taps.add(request.content.data);
}

addNotificationResponseReceivedListener(handleResponse);
const launchResponse = getLastNotificationResponse();
if (launchResponse) handleResponse(launchResponse);

/** Android says "denied" also before anybody was asked, and after a refusal that it lets the app ask about once more. */
const toPermission = ({status, granted, canAskAgain}: NotificationPermissionsStatus): NotificationPermission => ({
  status: status === 'denied' && canAskAgain && !granted ? 'undetermined' : status,
  granted,
});

/** The next login's question for the address waits until the last one's is withdrawn, and the other way round. */
const inTurn = createTurns();

async function getAddress(deviceId: string, projectId?: string) {
  const {data} = await getExpoPushTokenAsync({deviceId, projectId});
  // By itself the package would register the phone again, also after a logout, and under an id of its own.
  await setAutoServerRegistrationEnabledAsync(false);
  return data;
}

async function clearShown() {
  await Promise.all([setBadgeCountAsync(0), dismissAllNotificationsAsync()]);
}

export const notifications: Notifications = {
  getPermission: async () => toPermission(await getPermissionsAsync()),
  requestPermission: async () => toPermission(await requestPermissionsAsync()),
  getPushToken: (deviceId, projectId) => inTurn(() => getAddress(deviceId, projectId)),
  clearShown,
  withdraw: async () => {
    await Promise.allSettled([
      inTurn(unregisterForNotificationsAsync),
      cancelAllScheduledNotificationsAsync(),
      clearShown(),
    ]);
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
