import {useAtom} from 'jotai';
import {useEffect} from 'react';

import {useBackButton} from '@/ui/overlays/useBackButton';

import {TimerAtom} from './timerAtom';
import {TrainingTimer} from './TrainingTimer';

/**
 * Draws the exercise timer that is open. Put it last, in the screen or modal whose sets open timers: it closes the timer
 * when it goes, which would otherwise tick its set from under the next one.
 */
export function TrainingSessionScreenTimer() {
  const [timer, setTimer] = useAtom(TimerAtom);
  useEffect(() => () => setTimer(null), [setTimer]);
  useBackButton(timer !== null, () => setTimer(null));
  return timer && <TrainingTimer {...timer} />;
}
