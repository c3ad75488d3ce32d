import {useEffect} from 'react';

import {isMagicLink} from '@/features/authentication';
import {appLinks} from '@/platform/appLinks';

import {useHandleDeepLink} from './useHandleDeepLink';

/** Opens what a link of the app's scheme is about. Call it before the preparation, which signs in by a launch link. */
export function useDeepLinkHandler() {
  const {handleDeepLink} = useHandleDeepLink();
  useEffect(() => {
    const open = (link: string) => {
      try {
        const {host, searchParams} = new URL(link);
        void handleDeepLink(Object.fromEntries(searchParams), host === 'auth' ? 'loginLink' : 'link');
      } catch (error) {
        console.warn('Failed to parse deep link', error);
      }
    };
    const launchLink = appLinks.getLaunchLink();
    if (launchLink && !isMagicLink(launchLink)) {
      appLinks.takeLaunchLink();
      open(launchLink);
    }
    return appLinks.listen(open);
  }, [handleDeepLink]);
}
