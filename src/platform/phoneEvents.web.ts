import type {NotificationData} from './notifications.types';

/** System events that other pages of the same origin can simulate, such as the demo backend's. */
type PhoneEvent =
  | {type: 'link'; url: string}
  /** The user has tapped the notification. */
  | {type: 'notification'; data: NotificationData};

const CHANNEL = 'vexia-demo';

export const phoneEvents = {
  listen: (listener: (event: PhoneEvent) => void): (() => void) => {
    const channel = new BroadcastChannel(CHANNEL);
    channel.onmessage = ({data}: MessageEvent<PhoneEvent>) => listener(data);
    return () => channel.close();
  },
  send: (event: PhoneEvent) => {
    const channel = new BroadcastChannel(CHANNEL);
    channel.postMessage(event);
    channel.close();
  },
  /** Reads `?link=…` or `?notification=…` and removes it from the URL, so that a reload doesn't repeat it. */
  takeFromUrl: (name: 'link' | 'notification'): string | null => {
    const url = new URL(window.location.href);
    const value = url.searchParams.get(name);
    if (value === null) return null;
    url.searchParams.delete(name);
    phoneEvents.replaceUrl(url);
    return value;
  },
  replaceUrl: (url: string | URL) => {
    // In wide windows, the app runs in a frame. A reload uses the URL of the outer page.
    const pages = window.frameElement ? [window, window.parent] : [window];
    for (const page of pages) page.history.replaceState(null, '', url);
  },
};
