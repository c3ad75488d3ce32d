import {useSetAtom} from 'jotai';
import {useCallback, useLayoutEffect, useMemo, useRef} from 'react';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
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
import {BENCH_PRESS_VIDEO, PUSH_UP_VIDEO} from './tourVideos';

const nothing = () => undefined;

/** The player with two exercises to try it out on. What is entered here is kept nowhere. */
export function TrainingSessionGuidedTourScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.guided_tour'});
  const {sets, slides} = useMemo(
    () =>
      createTourSession([
        {name: t('push_up'), videoUri: PUSH_UP_VIDEO},
        {name: t('bench_press'), videoUri: BENCH_PRESS_VIDEO},
      ]),
    [t],
  );
  const {getPerformanceItem} = useTrainingPerformanceItems({exercises: slides});
  const {currentSlide, onOffsetChange} = useSlideSharedValue();
  const {videoProgressPersister, startTime} = useConst(() => ({
    videoProgressPersister: new PersistentObject<VideoProgressKey, number>({key: 'guidedTourVideoProgressMap'}),
    startTime: new Date(),
  }));
  const pages = useRef<PagesHandle>(null);
  const renderSlide = useCallback(
    (index: number) => {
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
        discardSessionData: nothing,
        endSession: nothing,
        provideFeedback: nothing,
        savePausedSessionDuration: nothing,
        currentSlideSharedValue: currentSlide,
        trackingActivityType: TrackingActivityType.FitnessWorkout,
        getPerformanceItem,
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

/** The tour begins with the screen, whichever slides come later, and ends with it. */
function useTourSteps() {
  const setStep = useSetAtom(tourStepAtom);
  // Before the slides are seen: they have other buttons in the tour.
  useLayoutEffect(() => {
    setStep(0);
    return () => setStep(null);
  }, [setStep]);
}
