import type {NotificationData, NotificationPermission, Notifications, PendingReminder} from './notifications.types';
import {createTapInbox} from './notificationTaps';

// No push service reaches a page. Other pages of the same address play its part through this channel: they send
// `{data}` for a notification that arrives, and `{data, isTapped: true}` for one that the user taps.
// A page is started by a tap with `?notification=` and the data as JSON.
const CHANNEL = 'notifications';
const PERMISSION_KEY = 'browser.notificationPermission';
const PUSH_TOKEN_KEY = 'browser.pushToken';

interface Message {
  data?: NotificationData;
  isTapped?: boolean;
}

const taps = createTapInbox();
const receivedListeners = new Set<(data: NotificationData) => void>();
const reminders = new Map<string, PendingReminder & {timer: ReturnType<typeof setTimeout>}>();

function receive({data = {}, isTapped}: Message) {
  if (isTapped) taps.add(data);
  else for (const listener of receivedListeners) listener(data);
}

new BroadcastChannel(CHANNEL).onmessage = ({data}: MessageEvent<Message>) => receive(data);

/** In a wide window the app runs in a frame, and a reload starts from the address of the page around it. */
function takeLaunchTap() {
  const address = new URL(window.location.href);
  const data = address.searchParams.get('notification');
  if (data === null) return;
  address.searchParams.delete('notification');
  for (const page of window.frameElement ? [window, window.parent] : [window]) page.history.replaceState(null, '', address);
  try {
    taps.add(JSON.parse(data) as NotificationData);
  } catch {
    console.warn('The notification in the address is not JSON');
  }
}

takeLaunchTap();

function getPermission(): NotificationPermission {
  const answer = localStorage.getItem(PERMISSION_KEY);
  if (answer === null) return {status: 'undetermined', granted: false};
  return answer === 'granted' ? {status: 'granted', granted: true} : {status: 'denied', granted: false};
}

export const notifications: Notifications = {
  getPermission: async () => getPermission(),
  // A question of the page's own: the browser's would be about its own notifications, which the app doesn't send.
  requestPermission: async () => {
    if (getPermission().status === 'undetermined') {
      const isAllowed = window.confirm('Allow this app to send you notifications?');
      localStorage.setItem(PERMISSION_KEY, isAllowed ? 'granted' : 'denied');
    }
    return getPermission();
  },
  getPushToken: async () => {
    const token = localStorage.getItem(PUSH_TOKEN_KEY) ?? `browser-${Math.random().toString(36).slice(2)}`;
    localStorage.setItem(PUSH_TOKEN_KEY, token);
    return token;
  },
  // Installed pages have a badge.
  setBadgeCount: async count => {
    if ('setAppBadge' in navigator) await navigator.setAppBadge(count);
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
      receive({data});
    }, date.getTime() - Date.now());
    reminders.set(id, {id, data, timer});
  },
  getPendingReminders: async () => [...reminders.values()].map(({id, data}) => ({id, data})),
  cancelReminder: async id => {
    clearTimeout(reminders.get(id)?.timer);
    reminders.delete(id);
  },
};
