import {isSameDay} from 'date-fns';
import {useCallback, useState} from 'react';

import {useAppStateEffect} from '@/core/useAppStateEffect';

/** Calls back when the app comes to the front on another day than before. */
export function useOnNewDay(onNewDay: () => void) {
  const [lastDay, setLastDay] = useState(() => new Date());
  const onForeground = useCallback(() => {
    const today = new Date();
    if (isSameDay(lastDay, today)) return;
    setLastDay(today);
    onNewDay();
  }, [onNewDay, lastDay]);
  useAppStateEffect({onForeground});
}
