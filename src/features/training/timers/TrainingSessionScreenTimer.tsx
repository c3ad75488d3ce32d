import {useAtom} from 'jotai';
import {useEffect} from 'react';

import {useBackButton} from '@/ui/overlays/useBackButton';

import {TimerAtom} from './timerAtom';
import {TrainingTimer} from './TrainingTimer';

/**
 * Shows the open exercise timer. Render it last in the screen or modal that contains the sets. It closes the timer on
 * unmount, so that the timer can't complete a set that is no longer visible.
 */
export function TrainingSessionScreenTimer() {
  const [timer, setTimer] = useAtom(TimerAtom);
  useEffect(() => () => setTimer(null), [setTimer]);
  useBackButton(timer !== null, () => setTimer(null));
  return timer && <TrainingTimer {...timer} />;
}
