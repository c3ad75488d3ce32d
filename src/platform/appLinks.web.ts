// A browser knows no schemes of apps. Two things stand in for the phone: the page's address `/auth?…`, which a link in a mail
// opens, and a channel on which other pages of the same origin hand over links of the app's scheme.
const CHANNEL = 'vexia-demo';

interface Message {
  type?: string;
  url?: string;
}

/** In a wide window the app runs in a frame, and a reload starts from the address of the page around it. */
const pages = () => (window.frameElement ? [window, window.parent] : [window]);

export const appLinks = {
  takeLaunchLink: (): string | null => {
    const {pathname, search} = window.location;
    if (pathname !== '/auth') return null;
    for (const page of pages()) page.history.replaceState(null, '', '/');
    return `vexia://auth${search}`;
  },
  listen: (onLink: (link: string) => void): (() => void) => {
    const channel = new BroadcastChannel(CHANNEL);
    channel.onmessage = ({data}: MessageEvent<Message>) => {
      if (data.type === 'link' && data.url) onLink(data.url);
    };
    return () => channel.close();
  },
  /** Does what a phone does with a link of the app's scheme. */
  deliver: (url: string) => {
    const channel = new BroadcastChannel(CHANNEL);
    channel.postMessage({type: 'link', url} satisfies Message);
    channel.close();
  },
};
