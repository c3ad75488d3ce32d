import {phoneEvents} from './phoneEvents';

// Browsers can't open links with the app's scheme. Instead, the page's URL contains the launch link: either as `/auth?…`, as in
// login emails, or as `?link=` with a link that has the app's scheme.
function readLaunchLink() {
  const {pathname, search} = window.location;
  if (pathname !== '/auth') return phoneEvents.takeFromUrl('link');
  phoneEvents.replaceUrl('/');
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
  /** Opens a link with the app's scheme, as the system does on phones. */
  deliver: (url: string) => phoneEvents.send({type: 'link', url}),
};
