import {useState} from 'react';

import {watchForNewLogin} from '@/core/login/prepareForLogin';
import {readStoredLogin} from '@/core/login/readStoredLogin';
import {resetAppConfig} from '@/core/login/resetAppConfig';
import {useSetUser} from '@/core/login/useSetUser';
import {LOGIN_ENDED_KEY, TOKEN_ROLE_STORAGE_KEY} from '@/core/storageKeys';
import {updates, UpdateTimeouts} from '@/core/updates';
import {useAsyncEffect} from '@/core/useAsyncEffect';
import {isMagicLink, useLoginWithMagicLink, useRegisterAuthDevHandler} from '@/features/authentication';
import {translationsReady} from '@/i18n';
import {appLinks} from '@/platform/appLinks';
import {audioSession} from '@/platform/audioSession';
import {crashReports} from '@/platform/crashReports';
import {loadFonts} from '@/platform/fonts';
import {keyValueStore} from '@/platform/keyValueStore';
import {network} from '@/platform/network';

import {useMagicLinkFailure} from '../links/useMagicLinkFailure';
import {useResetNotificationsBadgeCount} from '../notifications/useResetNotificationsBadgeCount';
import {runStartupStep} from './runStartupStep';
import {useAppVersion} from './useAppVersion';

/** Longer than other steps, because the user has explicitly requested this login. */
const MAGIC_LINK_TIMEOUT_MS = 15_000;

/** Configures how the app's sounds mix with other apps. Never rejects. */
export const setAudioMode = () =>
  audioSession
    .start()
    .catch((error: unknown) => void crashReports.captureException(error, {extra: {context: 'SetAudioMode'}}));

/**
 * Runs once when the app starts, and restores the stored login. If there is none, a magic link signs the user in. If the user is
 * already signed in, `useDeepLinkHandler` handles the link later and asks for confirmation.
 */
export function usePrepareApp() {
  const {loginWithMagicLink} = useLoginWithMagicLink();
  const {showMagicLinkFailure} = useMagicLinkFailure();
  const [isPrepared, setIsPrepared] = useState(false);
  const {setUser} = useSetUser();
  useResetNotificationsBadgeCount();
  const {checkUserAppVersion, isVersionRejected} = useAppVersion();
  useRegisterAuthDevHandler();

  /** Resolves with true if a magic link started the app and its login succeeded. */
  async function followLaunchLink() {
    if (!isMagicLink(appLinks.getLaunchLink())) return false;
    const login = loginWithMagicLink(appLinks.consumeLaunchLink());
    login.catch(showMagicLinkFailure);
    return runStartupStep('magic link', login, MAGIC_LINK_TIMEOUT_MS);
  }

  async function restoreLogin() {
    const {token, coachId, role, impersonatorAccountId} = await readStoredLogin();
    // The user is signed in immediately. Refreshing the token can continue after startup.
    const refresh = setUser(token, coachId, role, impersonatorAccountId);
    if (!network.isOffline()) await runStartupStep('token refresh', refresh);
  }

  async function startSignedOut() {
    // If there was a login, its token has expired or can't be read. The login screen explains it.
    const hadLogin = keyValueStore.get(TOKEN_ROLE_STORAGE_KEY) !== null;
    await resetAppConfig();
    const hasSignedIn = watchForNewLogin();
    if ((await followLaunchLink()) || hasSignedIn()) return;
    if (hadLogin) keyValueStore.set(LOGIN_ENDED_KEY, 'true');
    await updates.downloadAndReloadOrTimeout(UpdateTimeouts.loggedOut).catch((error: unknown) => {
      crashReports.captureException(error, {level: 'log', tags: {module: 'usePrepareApp', step: 'update'}});
    });
  }

  async function prepareApp() {
    // Run in parallel, but finish the version check before signing in.
    await Promise.all([
      runStartupStep('fonts', loadFonts()),
      runStartupStep('texts', translationsReady),
      runStartupStep('audio mode', setAudioMode()),
      checkUserAppVersion(),
    ]);
    await restoreLogin().catch(startSignedOut);
    performance.mark?.('prepared'); // for `npm run bench`; not available in every engine
    setIsPrepared(true);
  }

  useAsyncEffect(prepareApp, []);

  return {isAppReady: isPrepared && !isVersionRejected};
}
