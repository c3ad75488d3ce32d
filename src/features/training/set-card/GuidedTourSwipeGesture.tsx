import {useAtomValue} from 'jotai';

import {tourStepAtom} from '../model/tourStep';
import {AnimatedSwipeGesture} from './AnimatedSwipeGesture';

/** Covers the card while the guided tour asks to swipe it. */
export const GuidedTourSwipeGesture = () =>
  useAtomValue(tourStepAtom) === 1 && <AnimatedSwipeGesture style={{width: '100%', height: '100%'}} />;
