import {useState} from 'react';

import {watchForNewLogin} from '@/core/login/prepareForLogin';
import {readStoredLogin} from '@/core/login/readStoredLogin';
import {resetAppConfig} from '@/core/login/resetAppConfig';
import {useSetUser} from '@/core/login/useSetUser';
import {LOGIN_ENDED_KEY, TOKEN_STORAGE_KEY} from '@/core/storageKeys';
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
import {secureStore} from '@/platform/secureStore';

import {useMagicLinkFailure} from '../links/useMagicLinkFailure';
import {useResetNotificationsBadgeCount} from '../notifications/useResetNotificationsBadgeCount';
import {runStartupStep} from './runStartupStep';
import {useAppVersion} from './useAppVersion';

/** A user who came by a link has asked for this login, so it may take a while. */
const MAGIC_LINK_TIMEOUT_MS = 15_000;

/** How the app's sounds behave beside those of others. Never fails. */
export const setAudioMode = () =>
  audioSession
    .start()
    .catch((error: unknown) => void crashReports.captureException(error, {extra: {context: 'SetAudioMode'}}));

/**
 * Gets the app ready for its first screen, once in each run, and signs in whom the last run names. Only where that is nobody does a
 * magic link sign in by itself: whoever is signed in is asked by `useDeepLinkHandler`, once there is a screen.
 */
export function usePrepareApp() {
  const {loginWithMagicLink} = useLoginWithMagicLink();
  const {showMagicLinkFailure} = useMagicLinkFailure();
  const [isPrepared, setIsPrepared] = useState(false);
  const {setUser} = useSetUser();
  useResetNotificationsBadgeCount();
  const {checkUserAppVersion, isVersionRefused} = useAppVersion();
  useRegisterAuthDevHandler();

  /** Whether a magic link started the app and was good: it signs in, or leads to a choice of coaches. */
  async function followLaunchLink() {
    if (!isMagicLink(appLinks.getLaunchLink())) return false;
    const login = loginWithMagicLink(appLinks.consumeLaunchLink());
    login.catch(showMagicLinkFailure);
    return runStartupStep('magic link', login, MAGIC_LINK_TIMEOUT_MS);
  }

  async function restoreLogin() {
    const {token, coachId, role, impersonatorAccountId} = await readStoredLogin();
    // The user is signed in at once. The token refresh may take longer than the start.
    const refresh = setUser(token, coachId, role, impersonatorAccountId);
    if (!network.isOffline()) await runStartupStep('token refresh', refresh);
  }

  async function startSignedOut() {
    // One that has run out, say. Somebody who was never signed in has none.
    const hadLogin = Boolean(await secureStore.get(TOKEN_STORAGE_KEY).catch(() => null));
    await resetAppConfig();
    const hasSignedIn = watchForNewLogin();
    if ((await followLaunchLink()) || hasSignedIn()) return;
    if (hadLogin) keyValueStore.set(LOGIN_ENDED_KEY, 'true');
    await updates.downloadAndReloadOrTimeout(UpdateTimeouts.loggedOut).catch((error: unknown) => {
      crashReports.captureException(error, {level: 'log', tags: {module: 'usePrepareApp', step: 'update'}});
    });
  }

  async function prepareApp() {
    // None of these needs another, but a version that the server refuses must not sign in.
    await Promise.all([
      runStartupStep('fonts', loadFonts()),
      runStartupStep('texts', translationsReady),
      runStartupStep('audio mode', setAudioMode()),
      checkUserAppVersion(),
    ]);
    await restoreLogin().catch(startSignedOut);
    performance.mark?.('prepared'); // for `npm run bench`; not every engine has it
    setIsPrepared(true);
  }

  useAsyncEffect(prepareApp, []);

  return {isAppReady: isPrepared && !isVersionRefused};
}
