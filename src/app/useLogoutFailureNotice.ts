import {useEffect} from 'react';

import {loginEvents} from '@/core/login/useLogout';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

/** A logout that the server never heard of leaves the user signed in: say so. */
export function useLogoutFailureNotice() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  useEffect(
    () => loginEvents.on('logoutFailed', () => Toast.show({title: t('submit_no_internet'), status: 'error'})),
    [t],
  );
}
