/*
 * Runs the session player on two sample exercises and lays the tour's overlay over it. The
 * translated names and clip addresses become sets and slides: the slides feed the pager and the
 * performance items, the sets feed the stepper. The pager reports its offset through a shared
 * value, which the stepper and the session context both read. Progress through the tour is kept in
 * an atom instead of props, and this screen sets it on mount and clears it on unmount.
 */
import {useSetAtom} from 'jotai';
import {useCallback, useLayoutEffect, useMemo, useRef} from 'react';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {defaultBaseUrlEu} from '@/core/env';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {StatusBar} from '@/shared/screen';
import {YStack} from '@/ui';

import {PersistentObject} from '../model/PersistentObject';
import {tourStepAtom} from '../model/tourStep';
import {TrainingSessionProvider, type VideoProgressKey} from '../model/TrainingSessionContext';
import {useSlideSharedValue} from '../model/useSlideSharedValue';
import {useTrainingPerformanceItems} from '../model/useTrainingPerformanceItems';
import {Slide} from '../session/SessionSlides';
import {Pages, type PagesHandle} from '../slides/Pages';
import {TrainingSessionStepper} from '../slides/TrainingSessionStepper';
import {TourOverlay} from './TourOverlay';
import {createTourSession} from './tourSession';

/** Portrait clips for the guided tour. */
const PUSH_UP_VIDEO = process.env.EXPO_PUBLIC_TOUR_PUSH_UP_URL ?? `${defaultBaseUrlEu}/files/push-up.mp4`;
const BENCH_PRESS_VIDEO = process.env.EXPO_PUBLIC_TOUR_BENCH_PRESS_URL ?? `${defaultBaseUrlEu}/files/bench-press.mp4`;

/**
 * Fills the context's callbacks for ending, discarding, pausing and rating a session, so that
 * slides can call them here without any effect.
 */
const noop = () => undefined;

/** The player with two sample exercises. Nothing is stored. */
export function TrainingSessionGuidedTourScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.guided_tour'});
  // A new `t` rebuilds the sample data with the new names. Otherwise the arrays keep their
  // identity, on which `renderSlide` depends.
  const {sets, slides} = useMemo(
    () =>
      createTourSession([
        {name: t('push_up'), videoUri: PUSH_UP_VIDEO},
        {name: t('bench_press'), videoUri: BENCH_PRESS_VIDEO},
      ]),
    [t],
  );
  const {getPerformanceItem} = useTrainingPerformanceItems({slides});
  const {currentSlide, onOffsetChange} = useSlideSharedValue();
  const {videoProgressPersister, startTime} = useConst(() => ({
    videoProgressPersister: new PersistentObject<VideoProgressKey, number>({key: 'guidedTourVideoProgressMap'}),
    startTime: new Date(),
  }));
  const pages = useRef<PagesHandle>(null);
  const renderSlide = useCallback(
    (index: number) => {
      // An index without a slide yields undefined, and the page stays empty.
      const slide = slides[index];
      return slide && <Slide slide={slide} index={index} pages={pages} />;
    },
    [slides],
  );
  useTourSteps();

  return (
    <TrainingSessionProvider
      value={{
        videoProgressPersister,
        startTime,
        isEditing: false,
        discardSessionData: noop,
        endSession: noop,
        provideFeedback: noop,
        savePausedSessionDuration: noop,
        currentSlideSharedValue: currentSlide,
        trackingActivityType: TrackingActivityType.FitnessWorkout,
        getPerformanceItem,
        // Constant, whatever is asked about and whatever the client has ticked.
        isComplete: () => false,
      }}
    >
      <YStack f={1} bg="$surfaceInvert">
        <StatusBar style="light" />
        <Pages ref={pages} count={slides.length} renderPage={renderSlide} onOffsetChange={onOffsetChange} />
        <TrainingSessionStepper sets={sets} currentSlide={currentSlide} />
        <TourOverlay />
      </YStack>
    </TrainingSessionProvider>
  );
}

function useTourSteps() {
  const setStep = useSetAtom(tourStepAtom);
  // A layout effect, because the slides have different buttons during the tour.
  useLayoutEffect(() => {
    // Step 0 is the first instruction, and null means that no tour is running. The cleanup also
    // runs when the real session replaces this screen, so the step doesn't stay at 4 afterwards.
    setStep(0);
    return () => setStep(null);
  }, [setStep]);
}
