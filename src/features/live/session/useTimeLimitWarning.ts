/*
 * Schedules one dialog while the session is on air. The timer is cleared when the session goes off
 * air or the screen unmounts, and `hasWarned` prevents a second dialog.
 */
import {minutesToMilliseconds} from 'date-fns';
import {useEffect, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

import {getTimerStart} from './sessionState';

/** 15 minutes before the limit of one hour. */
const WARN_AFTER_MS = minutesToMilliseconds(45);

/** Warns the coach once per visit. */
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
    // If the start was 30 minutes ago, the delay is 15 minutes. If it was 50 minutes ago, the
    // result of -5 minutes becomes 0 and the dialog appears at once.
    const timer = setTimeout(warn, Math.max(0, getTimerStart(startAt, now) + WARN_AFTER_MS - now));
    return () => clearTimeout(timer);
  }, [isOnAir, hasWarned, startAt, t]);
}
