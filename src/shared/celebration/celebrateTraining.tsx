import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {CheckMarkAnimation} from './CheckMarkAnimation';

const MIN_CELEBRATED_MINUTES = 5;

interface FinishedTraining {
  minutes: number;
  title: string;
  description: string;
}

/** Celebrates a workout or an activity that is saved, over whatever screen is there. A very short one passes in silence. */
export function celebrateTraining({minutes, ...words}: FinishedTraining) {
  if (minutes >= MIN_CELEBRATED_MINUTES) AnimatedBackdrop.show({content: <CheckMarkAnimation {...words} />});
}
