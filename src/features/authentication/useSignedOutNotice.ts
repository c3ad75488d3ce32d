import {useEffect, useRef} from 'react';

import {LOGIN_ENDED_KEY} from '@/core/storageKeys';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Toast} from '@/ui';

/** Long enough for somebody who has to look twice: a moment ago they were in the middle of something. */
const SHOWN_FOR_MS = 15_000;

/** Tells somebody who has not logged out why they are at the login screen, for as long as they are. */
export function useSignedOutNotice() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const shown = useRef('');
  useEffect(() => {
    if (!keyValueStore.get(LOGIN_ENDED_KEY)) return;
    keyValueStore.remove(LOGIN_ENDED_KEY);
    shown.current = Toast.show({title: t('login_ended'), status: 'info', duration: SHOWN_FOR_MS});
  }, [t]);
  useEffect(() => () => Toast.hide(shown.current), []);
}
