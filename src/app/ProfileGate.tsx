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

const ASK_AGAIN_MS = 5000;

/** A server that works again tells nobody. Whoever watches the profile follows its arrival in the cache. */
function useReturnOfServer(isAway: boolean) {
  const client = useApolloClient();
  useEffect(() => {
    if (!isAway) return;
    const ask = () => {
      const question = {query: UseProfile_SettingsDocument, context: {isRepeatable: false}};
      client.query(question).catch(() => undefined); // the next one may succeed
    };
    const timer = setInterval(ask, ASK_AGAIN_MS);
    return () => clearInterval(timer);
  }, [isAway, client]);
}

/** Holds back the screens of a signed-in user whose profile did not load, and of a client without a coach. */
export function ProfileGate({children}: {children: ReactNode}) {
  const {isClient} = useUser();
  const {loaded, coachId, error} = useProfile();
  useReturnOfServer(Boolean(error));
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
