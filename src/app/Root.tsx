import {useEffect, useLayoutEffect} from 'react';

import {AppEnv} from '@/core/env';
import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {AnimatedSplash, UnauthenticatedNavigator} from '@/features/authentication';
import {splashScreen} from '@/platform/splashScreen';
import {useDelay} from '@/shared/navigation';

import {useDeepLinkHandler} from './links/useDeepLinkHandler';
import {useNotificationActionHandler} from './links/useNotificationActionHandler';
import {RootAuthenticated} from './RootAuthenticated';
import {useAppRootLifecycleEffects} from './startUp/useAppRootLifecycleEffects';
import {usePrepareApp} from './startUp/usePrepareApp';
import {useLogoutFailureNotice} from './useLogoutFailureNotice';

const SPLASH_MS = 1300;
const hasAnimatedSplash = AppEnv.slug === 'vexia' && !AppEnv.isDevelopment;

splashScreen.keep().catch(console.warn);

/** The gate to the app: holds the splash while the app gets ready, then shows the screens of whoever is signed in. */
export function Root() {
  const {client, role, isAuthenticated} = useUser();
  useNotificationActionHandler();
  useDeepLinkHandler();
  const {isAppReady} = usePrepareApp();
  const isSplashOver = useDelay(SPLASH_MS, true);
  // One login can take another's place. The gap ends the first one's screens: the navigator would hand them on.
  const isLoginSettled = useDelay(0, client);
  const {loaded} = useProfile();
  useAppRootLifecycleEffects();
  useLogoutFailureNotice();

  useLayoutEffect(() => {
    if (isAppReady && (!isAuthenticated || loaded)) splashScreen.hide().catch(console.warn);
  }, [isAppReady, loaded, isAuthenticated]);

  useEffect(() => {
    if (isSplashOver) performance.mark?.('splash-over'); // for `npm run bench`
  }, [isSplashOver]);

  if (!isAppReady || !isSplashOver) return hasAnimatedSplash ? <AnimatedSplash /> : null;
  if (!isLoginSettled) return null;
  return isAuthenticated && role ? <RootAuthenticated role={role} /> : <UnauthenticatedNavigator />;
}
