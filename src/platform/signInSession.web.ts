import {appLinks} from './appLinks';

const LOOK_EVERY_MS = 500;

export const signInSession = {
  open: (url: string, scheme: string) =>
    new Promise<string | null>((resolve, reject) => {
      const page = window.open(url, '_blank');
      if (!page) {
        reject(new Error('The browser did not open the sign-in page'));
        return;
      }
      const end = (link: string | null) => {
        clearInterval(watch);
        stopListening();
        resolve(link);
      };
      const stopListening = appLinks.listen(link => {
        if (link.startsWith(`${scheme}://`)) end(link);
      });
      // The page closes itself right after it has sent the link, so a closed page gets one more round.
      let wasClosed = false;
      const watch = setInterval(() => {
        if (wasClosed) end(null);
        wasClosed = page.closed;
      }, LOOK_EVERY_MS);
    }),
};
