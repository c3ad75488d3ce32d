/*
 * Decides what fills the app: the splash, nothing, the signed-in app or the sign-in screens. The
 * native splash is kept from module load until the app is ready and, for a signed-in user, the
 * profile has loaded. Meanwhile the hooks of `Root` prepare the app, preload widget code and
 * listen for deep links and failed logouts. They all run before the first early return, as React
 * needs the same hooks on each render.
 */
import {useEffect, useLayoutEffect} from 'react';

import {AppEnv} from '@/core/env';
import {loginEvents} from '@/core/login/useLogout';
import {useUser} from '@/core/login/UserContext';
import {useProfile, useProfileApp} from '@/core/profile/useProfile';
import {useDelay} from '@/core/react/useDelay';
import {AnimatedSplash, UnauthenticatedNavigator} from '@/features/authentication';
import {useMobileTranslation} from '@/i18n';
import {splashScreen} from '@/platform/splashScreen';
import {ErrorBoundary, RestartScreen} from '@/shared/errors';
import {Toast} from '@/ui';

import {useDeepLinkHandler} from './links/useDeepLinkHandler';
import {RootAuthenticated} from './RootAuthenticated';
import {useAppRootLifecycleEffects} from './startUp/useAppRootLifecycleEffects';
import {usePrepareApp} from './startUp/usePrepareApp';

/** Loads the code of the client's widgets during the splash screen, once the profile has listed them. */
function usePreloadedWidgets() {
  const {isClient} = useUser();
  const {navigationTabs} = useProfileApp();
  useEffect(() => {
    // A coach never loads the client code here. With an empty list nothing happens until
    // `navigationTabs` changes.
    if (!isClient || navigationTabs.length === 0) return;
    import('./ClientNavigator').then(
      ({preloadWidgets}) => preloadWidgets(navigationTabs),
      () => undefined, // the tabs will retry
    );
  }, [isClient, navigationTabs]);
}

/**
 * The effect hands React the result of `on` as its cleanup, so the listener is replaced when `t`
 * changes.
 */
function useLogoutFailureNotice() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  useEffect(
    () => loginEvents.on('logoutFailed', () => Toast.show({title: t('submit_no_internet'), status: 'error'})),
    [t],
  );
}

const SPLASH_MS = 1300;
const hasAnimatedSplash = AppEnv.slug === 'vexia' && !AppEnv.isDevelopment;

// Runs on import, before `Root` first renders, so that the native splash doesn't vanish too early.
splashScreen.keep().catch(console.warn);

export function Root() {
  const {client, role, isAuthenticated} = useUser();
  const {isAppReady} = usePrepareApp();
  useDeepLinkHandler(isAppReady);
  const isSplashOver = useDelay(SPLASH_MS, true);
  // If another user signs in, unmount everything first. Otherwise the navigator would keep the previous user's screens.
  const isLoginSettled = useDelay(0, client);
  const {loaded} = useProfile();
  useAppRootLifecycleEffects();
  useLogoutFailureNotice();
  usePreloadedWidgets();

  useLayoutEffect(() => {
    // Without a signed-in user there is no profile to wait for, so `loaded` is ignored.
    if (isAppReady && (!isAuthenticated || loaded)) splashScreen.hide().catch(console.warn);
  }, [isAppReady, loaded, isAuthenticated]);

  useEffect(() => {
    if (isSplashOver) performance.mark?.('splash-over'); // for `npm run bench`
  }, [isSplashOver]);

  if (!isAppReady || !isSplashOver) return hasAnimatedSplash ? <AnimatedSplash /> : null;
  if (!isLoginSettled) return null;
  // A user who is authenticated but has no role yet gets the sign-in screens below.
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
