/*
 * Gives everything on one slide of the player a common state: its video, the playback time and the
 * visibility of the overlay. The provider derives from the player's current slide index whether
 * its own slide is showing, and reveals the overlay when that becomes true. The keyboard changes
 * the same overlay state.
 */
import {atom, type PrimitiveAtom, useAtom} from 'jotai';
import {createContext, type ReactNode, useContext} from 'react';
import {useKeyboardHandler} from 'react-native-keyboard-controller';
import {
  type DerivedValue,
  type SharedValue,
  useAnimatedReaction,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated';

import {useConst} from '@/core/react/useConst';
import type {VideoHandle} from '@/platform/videoView.types';

import {useTrainingSessionContext} from './TrainingSessionContext';

/**
 * State of the controls, texts and cards over a slide's video. "visible-locked" means that taps don't hide them, while
 * the details are expanded.
 */
type OverlayState = 'hidden' | 'visible' | 'visible-locked';

export type GoToNextSet = (options?: {animated?: boolean}) => void;

export interface TrainingSetSlideContext {
  slideIndex: number;
  goToNextSet: GoToNextSet;
  /** Null until the video has loaded. */
  videoInstanceAtom: PrimitiveAtom<VideoHandle | null>;
  /** In milliseconds. 0 until known. */
  videoTimeAtom: PrimitiveAtom<{position: number; duration: number}>;
  isCurrentSet: DerivedValue<boolean>;
  /**
   * A shared value, so that showing or hiding the overlay doesn't re-render the slide.
   */
  overlayState: SharedValue<OverlayState>;
  isOverlayVisible: DerivedValue<boolean>;
}

const Context = createContext<TrainingSetSlideContext | null>(null);

interface TrainingSetSlideProviderProps {
  slideIndex: number;
  goToNextSet: GoToNextSet;
  children: ReactNode;
}

export function TrainingSetSlideProvider({slideIndex, goToNextSet, children}: TrainingSetSlideProviderProps) {
  const {currentSlideSharedValue} = useTrainingSessionContext();
  // Created once per provider. A new atom on a later render would lose the loaded video.
  const videoInstanceAtom = useConst(() => atom<VideoHandle | null>(null));
  const videoTimeAtom = useConst(() => atom({position: 0, duration: 0}));
  const overlayState = useSharedValue<OverlayState>('hidden');
  const isCurrentSet = useDerivedValue(() => currentSlideSharedValue.get() === slideIndex, [slideIndex]);
  const isOverlayVisible = useDerivedValue(() => overlayState.get() !== 'hidden');

  useAnimatedReaction(
    () => isCurrentSet.get(),
    (isCurrent, wasCurrent) => {
      // Reacts to the change, not to the state: a client who hides the overlay on the current
      // slide keeps it hidden. On the first run `wasCurrent` is null, so the slide on which the
      // player opens shows its overlay too.
      if (isCurrent && !wasCurrent) overlayState.set('visible');
    },
  );
  useKeyboardHandler(
    {
      onStart: ({height}) => {
        'worklet';
        // `height` is where the keyboard is heading: above 0 when it opens, 0 when it closes.
        // Closing sets "visible" whatever the state was before.
        overlayState.set(height > 0 ? 'hidden' : 'visible');
      },
    },
    [],
  );

  return (
    <Context
      value={{slideIndex, goToNextSet, videoInstanceAtom, videoTimeAtom, isCurrentSet, overlayState, isOverlayVisible}}
    >
      {children}
    </Context>
  );
}

export function useTrainingSetSlideContext() {
  const context = useContext(Context);
  if (!context) throw new Error('useTrainingSetSlideContext must be used within a TrainingSetSlideProvider');
  return context;
}

/** Set by the slide's video view and used by its controls. */
export function useTrainingSetSlideVideoInstance() {
  // Subscribes to the atom, so the caller re-renders when the video has loaded.
  const [videoInstance, setVideoInstance] = useAtom(useTrainingSetSlideContext().videoInstanceAtom);
  return {videoInstance, setVideoInstance};
}
