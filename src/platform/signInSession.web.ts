import {appLinks} from './appLinks';

const POLL_INTERVAL_MS = 500;

export const signInSession = {
  open: (url: string, scheme: string) =>
    new Promise<string | null>((resolve, reject) => {
      const page = window.open(url, '_blank');
      if (!page) {
        reject(new Error('The browser did not open the sign-in page'));
        return;
      }
      const finish = (link: string | null) => {
        clearInterval(interval);
        stopListening();
        resolve(link);
      };
      const stopListening = appLinks.listen(link => {
        if (link.startsWith(`${scheme}://`)) finish(link);
      });
      // The page closes right after sending the link, so wait for one more interval before giving up.
      let wasClosed = false;
      const interval = setInterval(() => {
        if (wasClosed) finish(null);
        wasClosed = page.closed;
      }, POLL_INTERVAL_MS);
    }),
};
