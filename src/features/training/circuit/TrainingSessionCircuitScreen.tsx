/*
 * Plays a circuit full screen, as a row of pages with one more page at the end for completing it.
 * The route params carry the player's session context and its goToNextSet, and this screen
 * provides the context again to its own pages. Exercise pages get a goToNextSet which moves one
 * page within the circuit, whereas the end slide gets the player's own. The pages share one atom
 * and one Map, through which a completed exercise tells the next page to start its timer.
 */
import {atom, useStore} from 'jotai';
import {useCallback, useMemo, useRef} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useConst} from '@/core/react/useConst';
import {useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';
import {Stepper, YStack} from '@/ui';
import {useToastOffset} from '@/ui/overlays/useToastOffset';

import {getCircuitExercisesFromSet} from '../model/slides';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {TrainingSessionProvider, useTrainingSessionContext} from '../model/TrainingSessionContext';
import {TrainingSetSlideProvider} from '../model/TrainingSetSlideContext';
import {useSharedValueState} from '../model/useSharedValueState';
import {useSlideSharedValue} from '../model/useSlideSharedValue';
import {Pages, type PagesHandle} from '../slides/Pages';
import {HEADER_HEIGHT} from './headerTop';
import {TrainingSessionCircuitScreenEndSlide} from './TrainingSessionCircuitScreenEndSlide';
import {type CircuitTimers, TrainingSessionCircuitScreenExercise} from './TrainingSessionCircuitScreenExercise';

/** One page for each exercise of each round. */
export function TrainingSessionCircuitScreen() {
  const {set: slide, sessionContext, goToNextSet} = useParams('TrainingSessionCircuitScreen');
  const store = useStore();
  useToastOffset(HEADER_HEIGHT);
  const pages = useRef<PagesHandle>(null);
  const {currentSlide, onOffsetChange} = useSlideSharedValue();
  const slots = useMemo(() => getCircuitExercisesFromSet(slide), [slide]);
  // Must stay the same object across renders, or the pages would lose the elapsed times and the
  // pending start. The atom begins at 0, so the first exercise starts without a press.
  const timers = useConst((): CircuitTimers => ({startingPageAtom: atom<number | null>(0), elapsedTimes: new Map()}));

  // With 4 slots, pages 0 to 3 are exercises, and page 4 finds no slot and shows the end slide.
  const renderPage = useCallback(
    (page: number) => {
      const slot = slots[page];
      if (!slot) return <TrainingSessionCircuitScreenEndSlide slide={slide} goToNextSet={goToNextSet} />;
      const moveOn = () => {
        // The next timer waits until its page is current, so it doesn't start while the scroll is
        // under way. After the last exercise, the index is that of the end slide, which has no
        // timer.
        store.set(timers.startingPageAtom, page + 1);
        pages.current?.scrollToPage(page + 1);
      };
      return (
        <TrainingSetSlideProvider slideIndex={page} goToNextSet={moveOn}>
          <TrainingExerciseProvider slide={slot}>
            <TrainingSessionCircuitScreenExercise timers={timers} />
          </TrainingExerciseProvider>
        </TrainingSetSlideProvider>
      );
    },
    [slots, slide, goToNextSet, store, timers],
  );
  // The page position comes after the spread, so that it replaces the player's own and the pages
  // follow this screen's scrolling.
  return (
    <TrainingSessionProvider value={{...sessionContext, currentSlideSharedValue: currentSlide}}>
      <StatusBar style="light" />
      <YStack f={1} bg="$surfaceInvert">
        <Pages
          ref={pages}
          testID="CircuitPages"
          count={slots.length + 1}
          renderPage={renderPage}
          onOffsetChange={onOffsetChange}
          // After a swipe, timers don't start automatically.
          onSwiped={() => store.set(timers.startingPageAtom, null)}
        />
        <CircuitScreenStepper steps={slots.length} />
      </YStack>
    </TrainingSessionProvider>
  );
}

function CircuitScreenStepper({steps}: {steps: number}) {
  const {top} = useSafeAreaInsets();
  const page = useSharedValueState(useTrainingSessionContext().currentSlideSharedValue);
  // Pages count from 0 and steps from 1. With 4 steps, page 3 shows step 4, and page 4, the end
  // slide, shows no stepper.
  if (steps < 2 || page >= steps) return null;
  return (
    <YStack pos="absolute" top={top + 12} l={0} right={0} px="$16" pointerEvents="none">
      <Stepper inverted steps={steps} currentStep={page + 1} />
    </YStack>
  );
}
