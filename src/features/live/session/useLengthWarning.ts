import {minutesToMilliseconds} from 'date-fns';
import {useEffect, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

import {getTimerStart} from './sessionState';

/** A session lasts an hour at most. */
const WARNED_AFTER_MS = minutesToMilliseconds(45);

/** Tells the coach on air, once a visit, that a quarter of an hour is left. */
export function useLengthWarning(isOnAir: boolean, startAt: string | number | null | undefined) {
  const {t} = useMobileTranslation();
  const [seenAt] = useState(Date.now);
  const [hasWarned, setHasWarned] = useState(false);
  const start = getTimerStart(startAt, seenAt);
  useEffect(() => {
    if (!isOnAir || hasWarned) return;
    const warning = {
      title: t('live_session.live_ends_in_dialog.title'),
      description: t('live_session.live_ends_in_dialog.description'),
      submitLabel: t('common.close'),
      onSubmit: () => undefined,
    };
    const warn = () => {
      setHasWarned(true);
      Dialog.show(warning);
    };
    const timer = setTimeout(warn, Math.max(0, start + WARNED_AFTER_MS - Date.now()));
    return () => clearTimeout(timer);
  }, [isOnAir, hasWarned, start, t]);
}
