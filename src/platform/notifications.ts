import {
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  AndroidImportance,
  cancelScheduledNotificationAsync,
  clearLastNotificationResponse,
  DEFAULT_ACTION_IDENTIFIER,
  getAllScheduledNotificationsAsync,
  getExpoPushTokenAsync,
  getLastNotificationResponse,
  getPermissionsAsync,
  type NotificationPermissionsStatus,
  type NotificationResponse,
  requestPermissionsAsync,
  SchedulableTriggerInputTypes,
  scheduleNotificationAsync,
  setBadgeCountAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from 'expo-notifications';

import type {NotificationPermission, Notifications} from './notifications.types';
import {createTapInbox} from './notificationTaps';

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

export const notifications: Notifications = {
  getPermission: async () => toPermission(await getPermissionsAsync()),
  requestPermission: async () => toPermission(await requestPermissionsAsync()),
  getPushToken: async projectId => (await getExpoPushTokenAsync({projectId})).data,
  setBadgeCount: async count => {
    await setBadgeCountAsync(count);
  },
  setChannel: async ({id, name}) => {
    await setNotificationChannelAsync(id, {name, importance: AndroidImportance.DEFAULT, sound: 'default'});
  },
  onReceived: listener => {
    const subscription = addNotificationReceivedListener(({request}) => listener(request.content.data ?? {}));
    return () => subscription.remove();
  },
  onTapped: taps.onTapped,
  scheduleReminder: async ({title, body, data, date}) => {
    await scheduleNotificationAsync({
      content: {title, body, data},
      trigger: {type: SchedulableTriggerInputTypes.DATE, date},
    });
  },
  getPendingReminders: async () => {
    const pending = await getAllScheduledNotificationsAsync();
    return pending.map(({identifier, content}) => ({id: identifier, data: content.data ?? {}}));
  },
  cancelReminder: id => cancelScheduledNotificationAsync(id),
};
