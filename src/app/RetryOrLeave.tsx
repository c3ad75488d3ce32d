import {type ReactNode, useState} from 'react';
import {StyleSheet} from 'react-native';

import {useLogout} from '@/core/login/useLogout';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Button, YStack} from '@/ui';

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
            // No answer at all, in contrast to a refusal.
            body={error instanceof TypeError ? t('error.submit_no_internet') : undefined}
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
