/*
 * Shows a training session as a row of pages, one for each slide plus a closing page, with the
 * overview sheet, the stepper and the timer around them. The `pages` ref is the shared handle for
 * moving: the overview sheet uses it to jump to an exercise, and each slide uses it to go on to
 * the next page. Slides get their data and their way forward through context providers, so the set
 * and circuit components take no props.
 */
import {type RefObject, useCallback, useRef} from 'react';

import type {TrainingSessionScreen_SessionQuery} from '@/api/operations/training/SessionPlayer.generated';
import {ActivityType} from '@/api/schemaTypes.generated';
import {StatusBar} from '@/shared/screen';
import {YStack} from '@/ui';

import {TrainingSessionScreenSetCircuit} from '../circuit/TrainingSessionScreenSetCircuit';
import type {TrainingSlide} from '../model/slides';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {type GoToNextSet, TrainingSetSlideProvider} from '../model/TrainingSetSlideContext';
import {Pages, type PagesHandle} from '../slides/Pages';
import {TrainingSessionScreenEndSlide} from '../slides/TrainingSessionScreenEndSlide';
import {TrainingSessionScreenSessionOverviewSheet} from '../slides/TrainingSessionScreenSessionOverviewSheet';
import {TrainingSessionScreenSet} from '../slides/TrainingSessionScreenSet';
import {TrainingSessionStepper} from '../slides/TrainingSessionStepper';
import {TrainingSessionScreenTimer} from '../timers/TrainingSessionScreenTimer';

/**
 * The session once it is known to exist, since the query can also answer with null.
 */
export type Session = NonNullable<TrainingSessionScreen_SessionQuery['workoutPlanSession']>;

interface SessionSlidesProps {
  session: Session;
  slides: readonly TrainingSlide[];
  initialSlide: number;
  onOffsetChange: (offset: number) => void;
  totalSets: number;
  /**
   * Taken from the sheet's own props, so the two can't drift apart.
   */
  getPerformanceData: Parameters<typeof TrainingSessionScreenSessionOverviewSheet>[0]['getPerformanceData'];
}

export function SessionSlides({
  session,
  slides,
  initialSlide,
  onOffsetChange,
  totalSets,
  getPerformanceData,
}: SessionSlidesProps) {
  const {currentSlideSharedValue} = useTrainingSessionContext();
  const pages = useRef<PagesHandle>(null);
  // Looks for the exercise's own slide first, then for the slide of the first exercise it belongs
  // to. `findIndex` gives -1 for no match, so [-1, 3] leads to page 3. The test is `>= 0` because
  // page 0 is a valid target. If neither has a slide, nothing moves.
  const goToExercise = (uniqueExerciseId: string, firstUniqueExerciseId: string) => {
    const findSlide = (id: string) => slides.findIndex(slide => slide.uniqueExerciseId === id);
    // Drops and the exercises of a circuit have no slide of their own.
    const index = [findSlide(uniqueExerciseId), findSlide(firstUniqueExerciseId)].find(found => found >= 0);
    if (index !== undefined) pages.current?.scrollToPage(index, {animated: false});
  };
  // The ref isn't a dependency, because its identity stays the same for the component's lifetime.
  const renderSlide = useCallback(
    (index: number) => {
      // There is one page more than there are slides: with 10 slides, pages 0 to 9 have one, and
      // page 10 falls through to the end slide.
      const slide = slides[index];
      if (slide) return <Slide slide={slide} index={index} pages={pages} />;
      return (
        <TrainingSessionScreenEndSlide
          slideIndex={slides.length}
          totalSets={totalSets}
          getPerformanceData={getPerformanceData}
        />
      );
    },
    [slides, totalSets, getPerformanceData],
  );
  return (
    <YStack f={1} bg="$surfaceInvert">
      <StatusBar style="light" />
      <Pages
        ref={pages}
        testID="SessionSlides"
        count={slides.length + 1}
        initialPage={initialSlide}
        renderPage={renderSlide}
        onOffsetChange={onOffsetChange}
      />
      <TrainingSessionScreenSessionOverviewSheet
        session={session}
        getPerformanceData={getPerformanceData}
        onPressExercise={goToExercise}
      />
      <TrainingSessionStepper sets={session.workoutSessionSets ?? []} currentSlide={currentSlideSharedValue} />
      <TrainingSessionScreenTimer />
    </YStack>
  );
}

interface SlideProps {
  slide: TrainingSlide;
  index: number;
  /**
   * Holds null until the pages are mounted, so callers use optional chaining.
   */
  pages: RefObject<PagesHandle | null>;
}

/**
 * Provides the slide's position and exercise to the components below it, and picks the circuit or
 * the single set by the slide's activity type.
 */
export function Slide({slide, index, pages}: SlideProps) {
  // Going on from the last slide needs no special case: `index + 1` is then the end slide's page.
  const goToNextSet: GoToNextSet = useCallback(
    options => pages.current?.scrollToPage(index + 1, options),
    [pages, index],
  );
  return (
    <TrainingSetSlideProvider slideIndex={index} goToNextSet={goToNextSet}>
      <TrainingExerciseProvider slide={slide}>
        {slide.type === ActivityType.Circuit ? <TrainingSessionScreenSetCircuit /> : <TrainingSessionScreenSet />}
      </TrainingExerciseProvider>
    </TrainingSetSlideProvider>
  );
}
