import Constants from 'expo-constants';

import {appLinks} from './appLinks';

const appSchemes = [Constants.expoConfig?.scheme ?? []].flat();
const isOwnLink = (url: string) => appSchemes.some(scheme => url.toLowerCase().startsWith(`${scheme}:`));

export const browser = {
  open: async (url: string): Promise<void> => {
    window.open(url, '_blank', 'noopener');
  },
  openWithSystem: async (url: string): Promise<void> => {
    if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
    else if (isOwnLink(url)) appLinks.deliver(url);
    // For another program, if there is one for it: the page stays where it is.
    else window.location.assign(url);
  },
};
