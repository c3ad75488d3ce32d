import type {NotificationData} from './notifications.types';

/** What a phone tells its apps. In a browser other pages of the same address do, the demo backend's among them. */
type PhoneEvent =
  | {type: 'link'; url: string}
  /** `isTapped`: the user has opened it, also while the app was closed. */
  | {type: 'notification'; data?: NotificationData; isTapped?: boolean};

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
  /** Takes what started the page out of its address: `?link=…` or `?notification=…`. A reload must not repeat it. */
  takeFromAddress: (name: 'link' | 'notification'): string | null => {
    const address = new URL(window.location.href);
    const value = address.searchParams.get(name);
    if (value === null) return null;
    address.searchParams.delete(name);
    phoneEvents.replaceAddress(address);
    return value;
  },
  replaceAddress: (address: string | URL) => {
    // In a wide window the app runs in a frame, and a reload starts from the address of the page around it.
    const pages = window.frameElement ? [window, window.parent] : [window];
    for (const page of pages) page.history.replaceState(null, '', address);
  },
};
