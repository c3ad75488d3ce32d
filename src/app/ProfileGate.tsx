import {useApolloClient} from '@apollo/client/react';
import {type ReactNode, useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';

import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {useLogout} from '@/core/login/useLogout';
import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {isNetworkFailure} from '@/platform/networkFailure';
import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Button, YStack} from '@/ui';

const FIRST_POLL_MS = 5000;
const MAX_POLL_MS = 60_000;

/** Polls until the server is back. The profile then reaches its watchers through the cache. */
function usePolledProfile(isPolling: boolean) {
  const client = useApolloClient();
  useEffect(() => {
    if (!isPolling) return;
    let timer: ReturnType<typeof setTimeout>;
    const pollAfter = (delay: number) => {
      timer = setTimeout(() => {
        client.query({query: UseProfile_SettingsDocument, context: {canRetry: false}}).catch(() => undefined);
        pollAfter(Math.min(delay * 2, MAX_POLL_MS));
      }, delay);
    };
    pollAfter(FIRST_POLL_MS);
    return () => clearTimeout(timer);
  }, [isPolling, client]);
}

/** Holds back the screens of a signed-in user whose profile did not load, and of a client without a coach. */
export function ProfileGate({children}: {children: ReactNode}) {
  const {isClient} = useUser();
  const {loaded, coachId, error} = useProfile();
  usePolledProfile(Boolean(error));
  return <RetryOrLeave when={Boolean(error) || (isClient && loaded && !coachId)}>{children}</RetryOrLeave>;
}

interface RetryOrLeaveProps {
  /** The profile lacks what the children need. */
  when: boolean;
  children?: ReactNode;
}

/** Lets the user ask for the profile again or log out, over the whole screen and in place of the children. */
export function RetryOrLeave({when, children}: RetryOrLeaveProps) {
  const {error, refetch} = useProfile();
  const {logout} = useLogout();
  const {t} = useMobileTranslation();
  const [isBusy, setIsBusy] = useState(false);
  // No answer at all, in contrast to a refusal.
  const isOffline = isNetworkFailure(error);
  if (!when && !isBusy) return children;

  const wait = async (operation: () => Promise<unknown>) => {
    setIsBusy(true);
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
            onPressRetry={() => void wait(refetch)}
          />
          <Button
            colorVariant="ghost"
            text={t('profile.logout')}
            alignSelf="center"
            mt={-24}
            mb="$24"
            onPress={() => void wait(logout)}
          />
        </>
      )}
    </YStack>
  );
}
