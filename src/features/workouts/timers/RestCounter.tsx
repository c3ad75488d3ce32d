import type {ReactNode} from 'react';

export interface RestCounterProps {
  startTime: Date;
  durationSec: number;
  /** The rest is over or skipped. The caller takes the bar away. */
  onComplete: () => void;
}

export const RestCounter = (_props: RestCounterProps): ReactNode => null;
