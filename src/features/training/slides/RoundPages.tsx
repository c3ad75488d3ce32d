/*
 * Turns a set into a flat list of slots and shows each as a page with its own exercise context.
 * The visible page is recorded twice: in the session's map, where a later mount finds it, and in a
 * local atom that feeds the progress text. Swipes and completed rounds both end in setCurrentPage,
 * which keeps the two in step.
 */
import {atom, type Atom, useAtomValue, useStore} from 'jotai';
import {type ComponentType, useCallback, useMemo, useRef} from 'react';

import {useConst} from '@/core/react/useConst';

import {getSlots, type Slot} from '../model/slides';
import {tourStepAtom} from '../model/tourStep';
import {TrainingExerciseProvider, useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {useGetTrainingSetDropRounds} from '../model/useDropSets';
import {TrainingSetExerciseCard} from '../set-card/TrainingSetExerciseCard';
import {Pages, type PagesHandle} from './Pages';
import {SlideFooter} from './SlideFooter';

interface RoundPagesProps {
  /** Shows the progress above the cards. */
  SetProgressText: ComponentType<{slot: Slot}>;
}

/**
 * One card for each round and drop of a set. Starts at the card that was last visible or, in a resumed session, at the
 * first incomplete one.
 */
export function RoundPages({SetProgressText}: RoundPagesProps) {
  const store = useStore();
  const {roundIndexMap, getPerformanceItem} = useTrainingSessionContext();
  const {goToNextSet} = useTrainingSetSlideContext();
  const {slide} = useTrainingExerciseContext();
  const {getDropSetRounds} = useGetTrainingSetDropRounds();
  // Memoized because renderPage depends on it, and a new renderPage would re-render all pages.
  const slots = useMemo(() => getSlots(slide, getDropSetRounds), [slide, getDropSetRounds]);
  const pages = useRef<PagesHandle>(null);
  const initialPage = useConst(() => {
    const isIncomplete = (slot: Slot) => {
      // A slot without a performance item doesn't count as incomplete and is passed over.
      const item = getPerformanceItem(slot);
      return item && !store.get(item.atom).isCompleted;
    };
    // A remembered page 0 is kept, since only a missing entry falls through. With the first two
    // slots completed the search gives 2; with all completed it gives -1, which becomes 0.
    return roundIndexMap.get(slide.setIndex) ?? Math.max(0, slots.findIndex(isIncomplete));
  });
  /** An atom, so that only the progress text re-renders when the page changes. */
  const pageAtom = useConst(() => atom(initialPage));

  const setCurrentPage = useCallback(
    (page: number) => {
      roundIndexMap.set(slide.setIndex, page);
      store.set(pageAtom, page);
      // The guided tour asks the user to swipe.
      store.set(tourStepAtom, step => (step === 1 ? 2 : step));
    },
    [roundIndexMap, slide.setIndex, store, pageAtom],
  );
  const renderPage = useCallback(
    (page: number) => {
      const slot = slots[page]!;
      const moveOn = () => {
        // After the last slot the whole set is done, so the next set follows instead of another
        // page.
        if (page === slots.length - 1) return goToNextSet();
        pages.current?.scrollToPage(page + 1);
        // scrollToPage doesn't call onSwiped, so the new page must be recorded here, or the
        // progress text would stay on the old one.
        setCurrentPage(page + 1);
      };
      return (
        <TrainingExerciseProvider slide={slot}>
          <TrainingSetExerciseCard
            getPerformanceItem={getPerformanceItem}
            roundIndex={slot.roundIndex}
            nextRound={moveOn}
          />
        </TrainingExerciseProvider>
      );
    },
    [slots, getPerformanceItem, goToNextSet, setCurrentPage],
  );
  return (
    <SlideFooter>
      <CurrentProgressText pageAtom={pageAtom} slots={slots} SetProgressText={SetProgressText} />
      <Pages
        ref={pages}
        testID="RoundPages"
        isNested
        count={slots.length}
        initialPage={initialPage}
        renderPage={renderPage}
        onSwiped={setCurrentPage}
      />
    </SlideFooter>
  );
}

interface CurrentProgressTextProps extends RoundPagesProps {
  pageAtom: Atom<number>;
  slots: readonly Slot[];
}

function CurrentProgressText({pageAtom, slots, SetProgressText}: CurrentProgressTextProps) {
  // An index outside the list gives undefined, and then no progress is shown.
  const slot = slots[useAtomValue(pageAtom)];
  return slot && <SetProgressText slot={slot} />;
}
