import type {NotificationData, NotificationPermission, Notifications, PendingReminder} from './notifications.types';
import {createTapInbox} from './notificationTaps';
import {phoneEvents} from './phoneEvents';

// No push service reaches a page: other pages play its part, and `?notification=` with the data as JSON starts a page as a tap
// starts the app.
const PERMISSION_KEY = 'browser.notificationPermission';

const taps = createTapInbox();
const receivedListeners = new Set<(data: NotificationData) => void>();
const reminders = new Map<string, PendingReminder & {timer: ReturnType<typeof setTimeout>}>();

function receive(data: NotificationData) {
  for (const listener of receivedListeners) listener(data);
}

phoneEvents.listen(event => {
  if (event.type !== 'notification') return;
  const {data = {}, isTapped} = event;
  if (isTapped) taps.add(data);
  else receive(data);
});

const launchTap = phoneEvents.takeFromAddress('notification');
if (launchTap !== null) {
  try {
    taps.add(JSON.parse(launchTap) as NotificationData);
  } catch {
    console.warn('The notification in the address is not JSON');
  }
}

function getPermission(): NotificationPermission {
  // Nobody has to allow what other pages send. Anything else under the key makes a phone that has not been asked yet.
  const granted = (localStorage.getItem(PERMISSION_KEY) ?? 'granted') === 'granted';
  // A refusal is never final: a page has no settings to which the user could go instead.
  return {status: granted ? 'granted' : 'undetermined', granted};
}

function cancelReminder(id: string) {
  clearTimeout(reminders.get(id)?.timer);
  reminders.delete(id);
}

export const notifications: Notifications = {
  getPermission: async () => getPermission(),
  // A question of the page's own: the browser's would be about its own notifications, which the app doesn't send.
  requestPermission: async () => {
    if (!getPermission().granted && window.confirm('Allow this app to send you notifications?')) {
      localStorage.setItem(PERMISSION_KEY, 'granted');
    }
    return getPermission();
  },
  getPushToken: async () => 'browser',
  // A page shows none.
  clearShown: async () => undefined,
  withdraw: async () => {
    for (const id of reminders.keys()) cancelReminder(id);
  },
  setChannel: async () => undefined,
  onReceived: listener => {
    receivedListeners.add(listener);
    return () => receivedListeners.delete(listener);
  },
  onTapped: taps.onTapped,
  // A page can remind only while it is open.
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
