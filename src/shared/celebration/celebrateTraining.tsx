import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import {CheckMarkAnimation} from './CheckMarkAnimation';

const MIN_CELEBRATED_MINUTES = 5;

interface FinishedTraining {
  minutes: number;
  title: string;
  description: string;
}

/** Celebrates a saved workout or activity on top of any screen, unless it was very short. */
export function celebrateTraining({minutes, ...texts}: FinishedTraining) {
  if (minutes >= MIN_CELEBRATED_MINUTES) AnimatedBackdrop.show({content: <CheckMarkAnimation {...texts} />});
}
