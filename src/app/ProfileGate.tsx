/*
 * Blocks the signed-in app on an unusable profile and gives two ways out, reload and logout.
 * `ProfileGate` decides when to block, and polls for as long as `useProfile` reports an error, so
 * the block can lift without a tap. `RetryOrLogout` draws the error screen and runs either action
 * behind a spinner.
 */
import {useApolloClient} from '@apollo/client/react';
import {type ReactNode, useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';

import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {useLogout} from '@/core/login/useLogout';
import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {isNetworkFailure} from '@/platform/isNetworkFailure';
import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Button, YStack} from '@/ui';

const FIRST_POLL_MS = 5000;
/**
 * Caps the doubling delay. The waits are 5, 10, 20 and 40 seconds, then 60 each time, since 80 is
 * over the limit.
 */
const MAX_POLL_MS = 60_000;

/** Polls until the server is back. The response updates `useProfile` through the cache. */
function usePolledProfile(isPolling: boolean) {
  const client = useApolloClient();
  useEffect(() => {
    if (!isPolling) return;
    let timer: ReturnType<typeof setTimeout>;
    const pollAfter = (delay: number) => {
      timer = setTimeout(() => {
        client.query({query: UseProfile_SettingsDocument, context: {canRetry: false}}).catch(() => undefined);
        // The next poll is scheduled without waiting for the answer, so a failed or hanging query
        // can't end the polling.
        pollAfter(Math.min(delay * 2, MAX_POLL_MS));
      }, delay);
    };
    pollAfter(FIRST_POLL_MS);
    // `timer` holds the latest timeout by now, so no poll stays scheduled after the error clears
    // or the gate unmounts.
    return () => clearTimeout(timer);
  }, [isPolling, client]);
}

/** Doesn't render the app if the profile failed to load, or if a client has no coach. */
export function ProfileGate({children}: {children: ReactNode}) {
  const {isClient} = useUser();
  const {loaded, coachId, error} = useProfile();
  usePolledProfile(Boolean(error));
  // The children do render while the profile is loading without an error. A missing coach counts
  // only for a client whose profile has loaded; a coach passes without one.
  return <RetryOrLogout when={Boolean(error) || (isClient && loaded && !coachId)}>{children}</RetryOrLogout>;
}

interface RetryOrLogoutProps {
  /** Whether to replace the children. */
  when: boolean;
  children?: ReactNode;
}

/** A full-screen error. The user can reload the profile or log out. */
export function RetryOrLogout({when, children}: RetryOrLogoutProps) {
  const {error, refetch} = useProfile();
  const {logout} = useLogout();
  const {t} = useMobileTranslation();
  const [isBusy, setIsBusy] = useState(false);
  const isOffline = isNetworkFailure(error);
  // During an operation the screen stays even if `when` turns false, so the children come back
  // only once it has finished.
  if (!when && !isBusy) return children;

  const runWithSpinner = async (operation: () => Promise<unknown>) => {
    setIsBusy(true);
    // Swallowing the failure lets the next line run. Otherwise the spinner would stay and hide
    // both buttons.
    await operation().catch(() => undefined);
    setIsBusy(false);
  };

  return (
    <YStack style={StyleSheet.absoluteFill} backgroundColor="$surfacePrimary">
      {isBusy ? (
        <CenteredActivityIndicator />
      ) : (
        <>
          <ErrorScreen
            showGoBackButton={false}
            body={isOffline ? t('error.submit_no_internet') : undefined}
            onPressRetry={() => void runWithSpinner(refetch)}
          />
          <Button
            colorVariant="ghost"
            text={t('profile.logout')}
            alignSelf="center"
            mt={-24}
            mb="$24"
            onPress={() => void runWithSpinner(logout)}
          />
        </>
      )}
    </YStack>
  );
}
