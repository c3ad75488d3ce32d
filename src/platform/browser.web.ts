import {appLinks} from './appLinks';

const OPENED_BY_OTHER_PROGRAMS = /^(mailto|tel|sms):/i;

export const browser = {
  open: async (url: string): Promise<void> => {
    window.open(url, '_blank', 'noopener');
  },
  openWithSystem: async (url: string): Promise<void> => {
    if (/^https?:/i.test(url)) window.open(url, '_blank', 'noopener');
    // These leave the page where it is.
    else if (OPENED_BY_OTHER_PROGRAMS.test(url)) window.location.assign(url);
    else appLinks.deliver(url);
  },
};
