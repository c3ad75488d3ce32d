import {useEffect, useRef} from 'react';

import {LOGIN_ENDED_KEY} from '@/core/storageKeys';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Toast} from '@/ui';

/** Longer than usual, because the user was in the middle of something else. */
const TOAST_DURATION_MS = 15_000;

/** Explains why the user was logged out, if they didn't do it themselves. */
export function useSignedOutNotice() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const toastId = useRef('');
  useEffect(() => {
    if (!keyValueStore.get(LOGIN_ENDED_KEY)) return;
    keyValueStore.remove(LOGIN_ENDED_KEY);
    toastId.current = Toast.show({title: t('login_ended'), status: 'info', duration: TOAST_DURATION_MS});
  }, [t]);
  useEffect(() => () => Toast.hide(toastId.current), []);
}
