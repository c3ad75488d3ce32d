import {type ReactNode, useState} from 'react';

import {useLogout} from '@/core/login/useLogout';
import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Button, YStack} from '@/ui';

/** Without the profile there are no tabs to show: the user can try again or leave. */
export function ProfileGate({children}: {children: ReactNode}) {
  const {isClient} = useUser();
  const {loaded, coachId, error, refetch} = useProfile();
  const {logout} = useLogout();
  const {t} = useMobileTranslation();
  const [isBusy, setIsBusy] = useState(false);

  const hasNoTabs = isClient && loaded && !coachId;
  if (!isBusy && !error && !hasNoTabs) return children;
  if (isBusy) return <CenteredActivityIndicator />;

  const wait = async (operation: () => Promise<unknown>) => {
    setIsBusy(true);
    await operation().catch(() => undefined);
    setIsBusy(false);
  };

  return (
    <YStack flex={1} backgroundColor="$surfacePrimary">
      <ErrorScreen showGoBackButton={false} onPressRetry={() => void wait(refetch)} />
      <Button colorVariant="ghost" text={t('profile.logout')} alignSelf="center" mt={-24} mb="$24" onPress={() => void wait(logout)} />
    </YStack>
  );
}
