import {phoneEvents} from './phoneEvents';

// A browser knows no schemes of apps. The page's address stands in for the link that starts the app: `/auth?…`, which a mail
// holds, or `?link=` with a link of the app's scheme.
function readLaunchLink() {
  const {pathname, search} = window.location;
  if (pathname !== '/auth') return phoneEvents.takeFromAddress('link');
  phoneEvents.replaceAddress('/');
  return `vexia://auth${search}`;
}

let launchLink = readLaunchLink();

export const appLinks = {
  getLaunchLink: (): string | null => launchLink,
  consumeLaunchLink: (): string | null => {
    const link = launchLink;
    launchLink = null;
    return link;
  },
  listen: (onLink: (link: string) => void): (() => void) =>
    phoneEvents.listen(event => {
      if (event.type === 'link') onLink(event.url);
    }),
  /** Does what a phone does with a link of the app's scheme. */
  deliver: (url: string) => phoneEvents.send({type: 'link', url}),
};
