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
    // Opens another program, such as the email app. The page itself doesn't change.
    else window.location.assign(url);
  },
};
