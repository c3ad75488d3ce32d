import {useEffect, useLayoutEffect} from 'react';

import {AppEnv} from '@/core/env';
import {useUser} from '@/core/login/UserContext';
import {useProfile, useProfileApp} from '@/core/profile/useProfile';
import {useDelay} from '@/core/react/useDelay';
import {AnimatedSplash, UnauthenticatedNavigator} from '@/features/authentication';
import {splashScreen} from '@/platform/splashScreen';
import {ErrorBoundary, RestartScreen} from '@/shared/errors';

import {useDeepLinkHandler} from './links/useDeepLinkHandler';
import {RootAuthenticated} from './RootAuthenticated';
import {useAppRootLifecycleEffects} from './startUp/useAppRootLifecycleEffects';
import {usePrepareApp} from './startUp/usePrepareApp';
import {useLogoutFailureNotice} from './useLogoutFailureNotice';

/** Brings the code of the client's widgets as soon as the server has named them, while the splash still stands. */
function usePreloadedWidgets() {
  const {isClient} = useUser();
  const {navigationTabs} = useProfileApp();
  useEffect(() => {
    if (!isClient || navigationTabs.length === 0) return;
    import('./ClientNavigator').then(
      ({preloadWidgets}) => preloadWidgets(navigationTabs),
      () => undefined, // the tabs try again
    );
  }, [isClient, navigationTabs]);
}

const SPLASH_MS = 1300;
const hasAnimatedSplash = AppEnv.slug === 'vexia' && !AppEnv.isDevelopment;

splashScreen.keep().catch(console.warn);

/** The gate to the app: holds the splash while the app gets ready, then shows the screens of whoever is signed in. */
export function Root() {
  const {client, role, isAuthenticated} = useUser();
  const {isAppReady} = usePrepareApp();
  useDeepLinkHandler(isAppReady);
  const isSplashOver = useDelay(SPLASH_MS, true);
  // One login can take another's place. The gap ends the first one's screens: the navigator would hand them on.
  const isLoginSettled = useDelay(0, client);
  const {loaded} = useProfile();
  useAppRootLifecycleEffects();
  useLogoutFailureNotice();
  usePreloadedWidgets();

  useLayoutEffect(() => {
    if (isAppReady && (!isAuthenticated || loaded)) splashScreen.hide().catch(console.warn);
  }, [isAppReady, loaded, isAuthenticated]);

  useEffect(() => {
    if (isSplashOver) performance.mark?.('splash-over'); // for `npm run bench`
  }, [isSplashOver]);

  if (!isAppReady || !isSplashOver) return hasAnimatedSplash ? <AnimatedSplash /> : null;
  if (!isLoginSettled) return null;
  if (isAuthenticated && role) return <RootAuthenticated role={role} />;
  return (
    <ErrorBoundary
      level="fatal"
      tags={{module: 'UnauthenticatedNavigator'}}
      fallback={(_, exceptionId) => <RestartScreen exceptionId={exceptionId} />}
    >
      <UnauthenticatedNavigator />
    </ErrorBoundary>
  );
}
