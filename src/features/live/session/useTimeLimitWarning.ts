import {minutesToMilliseconds} from 'date-fns';
import {useEffect, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

import {getTimerStart} from './sessionState';

/** A session lasts an hour at most. */
const WARNED_AFTER_MS = minutesToMilliseconds(45);

/** Tells the coach on air, once a visit, that a quarter of an hour is left. */
export function useTimeLimitWarning(isOnAir: boolean, startAt: string | number | null | undefined) {
  const {t} = useMobileTranslation();
  const [hasWarned, setHasWarned] = useState(false);
  useEffect(() => {
    if (!isOnAir || hasWarned) return;
    const warn = () => {
      setHasWarned(true);
      Dialog.show({
        title: t('live_session.live_ends_in_dialog.title'),
        description: t('live_session.live_ends_in_dialog.description'),
        submitLabel: t('common.close'),
        onSubmit: () => undefined,
      });
    };
    const now = Date.now();
    const timer = setTimeout(warn, Math.max(0, getTimerStart(startAt, now) + WARNED_AFTER_MS - now));
    return () => clearTimeout(timer);
  }, [isOnAir, hasWarned, startAt, t]);
}
