import {useCallback, useEffect} from 'react';

import {appLinks} from '@/platform/appLinks';

import {useHandleDeepLink} from './useHandleDeepLink';

/** Opens what a link of the app's scheme is about, and once the app is ready also what the link that started it is about. */
export function useDeepLinkHandler(isAppReady: boolean) {
  const {handleDeepLink} = useHandleDeepLink();
  const open = useCallback(
    (link: string) => {
      try {
        const {host, searchParams} = new URL(link);
        void handleDeepLink(Object.fromEntries(searchParams), host === 'auth' ? 'loginLink' : 'link');
      } catch (error) {
        console.warn('Failed to parse deep link', error);
      }
    },
    [handleDeepLink],
  );
  useEffect(() => appLinks.listen(open), [open]);
  useEffect(() => {
    const launchLink = isAppReady && appLinks.takeLaunchLink();
    if (launchLink) open(launchLink);
  }, [isAppReady, open]);
}
