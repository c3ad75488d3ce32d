import type {NotificationData, NotificationPermission, Notifications, PendingReminder} from './notifications.types';
import {createTapBuffer} from './createTapBuffer';
import {hasDemoBackend} from './hasDemoBackend';
import {phoneEvents} from './phoneEvents';

// The demo backend sends push notifications as server-sent events. The browser doesn't display them, so its page simulates taps
// with `phoneEvents`. The URL parameter `?notification=` with the data as JSON simulates a tap that starts the app.
const PERMISSION_KEY = 'browser.notificationPermission';

const taps = createTapBuffer();
const receivedListeners = new Set<(data: NotificationData) => void>();
const reminders = new Map<string, PendingReminder & {timer: ReturnType<typeof setTimeout>}>();

function receive(data: NotificationData) {
  for (const listener of receivedListeners) listener(data);
}

phoneEvents.listen(event => {
  if (event.type === 'notification') taps.add(event.data);
});

const launchTap = phoneEvents.takeFromUrl('notification');
if (launchTap !== null) {
  try {
    taps.add(JSON.parse(launchTap) as NotificationData);
  } catch {
    console.warn('The notification in the address is not JSON');
  }
}

let pushService: EventSource | undefined;
/** In the token, so that each page load registers again: the backend forgets the tokens when it restarts. */
const LOADED_AT = Date.now();

function getPermission(): NotificationPermission {
  // Granted by default. The demo page and tests set another value to simulate a user who hasn't been asked yet.
  const granted = (localStorage.getItem(PERMISSION_KEY) ?? 'granted') === 'granted';
  // Never "denied", because there are no settings in which the user could change it.
  return {status: granted ? 'granted' : 'undetermined', granted};
}

function cancelReminder(id: string) {
  clearTimeout(reminders.get(id)?.timer);
  reminders.delete(id);
}

export const notifications: Notifications = {
  getPermission: async () => getPermission(),
  // Simulated, because the browser version doesn't display notifications.
  requestPermission: async () => {
    if (!getPermission().granted && window.confirm('Allow this app to send you notifications?')) {
      localStorage.setItem(PERMISSION_KEY, 'granted');
    }
    return getPermission();
  },
  getPushToken: async deviceId => {
    if (!(await hasDemoBackend())) return 'browser';
    const token = `${deviceId}-${LOADED_AT}`;
    pushService?.close();
    pushService = new EventSource(`/demo/notifications/${token}`);
    pushService.addEventListener('notification', ({data}) => receive(JSON.parse(data as string) as NotificationData));
    return token;
  },
  // There are no visible notifications.
  clearVisible: async () => undefined,
  clearOnLogout: async () => {
    pushService?.close();
    for (const id of reminders.keys()) cancelReminder(id);
  },
  setChannel: async () => undefined,
  onReceived: listener => {
    receivedListeners.add(listener);
    return () => receivedListeners.delete(listener);
  },
  onTapped: taps.onTapped,
  // Only works while the page is open.
  scheduleReminder: async ({date, data}) => {
    const id = `${date.getTime()}-${Math.random()}`;
    const timer = setTimeout(() => {
      reminders.delete(id);
      receive(data);
    }, date.getTime() - Date.now());
    reminders.set(id, {id, data, timer});
  },
  getPendingReminders: async () => [...reminders.values()].map(({id, data}) => ({id, data})),
  cancelReminder: async id => cancelReminder(id),
};
