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
  /** Says over the cards how far the client has come. */
  SetProgressText: ComponentType<{slot: Slot}>;
}

/**
 * The rounds and drops of a set on one slide, a card for each. The session remembers which one showed last; a session that is
 * resumed goes on at the first one that isn't done.
 */
export function RoundPages({SetProgressText}: RoundPagesProps) {
  const store = useStore();
  const {roundIndexMap, getPerformanceItem} = useTrainingSessionContext();
  const {goToNextSet} = useTrainingSetSlideContext();
  const {trainingExercise: slide} = useTrainingExerciseContext();
  const {getDropSetRounds} = useGetTrainingSetDropRounds();
  const slots = useMemo(() => getSlots(slide, getDropSetRounds), [slide, getDropSetRounds]);
  const pages = useRef<PagesHandle>(null);
  const initialPage = useConst(() => {
    const isOpen = (slot: Slot) => {
      const item = getPerformanceItem(slot);
      return item && !store.get(item.atom).isCompleted;
    };
    return roundIndexMap.get(slide.setIndex) ?? Math.max(0, slots.findIndex(isOpen));
  });
  /** Only the text reads it: another page must not redraw the pages. */
  const pageAtom = useConst(() => atom(initialPage));

  const notePage = useCallback(
    (page: number) => {
      roundIndexMap.set(slide.setIndex, page);
      store.set(pageAtom, page);
      // The guided tour has asked for it.
      store.set(tourStepAtom, step => (step === 1 ? 2 : step));
    },
    [roundIndexMap, slide.setIndex, store, pageAtom],
  );
  const renderPage = useCallback(
    (page: number) => {
      const slot = slots[page]!;
      const goOn = () => {
        if (page === slots.length - 1) return goToNextSet();
        pages.current?.scrollToPage(page + 1);
        notePage(page + 1);
      };
      return (
        <TrainingExerciseProvider trainingExercise={slot}>
          <TrainingSetExerciseCard
            getPerformanceItem={getPerformanceItem}
            roundIndex={slot.roundIndex}
            nextRound={goOn}
          />
        </TrainingExerciseProvider>
      );
    },
    [slots, getPerformanceItem, goToNextSet, notePage],
  );
  return (
    <SlideFooter>
      <SlotOfPage pageAtom={pageAtom} slots={slots} SetProgressText={SetProgressText} />
      <Pages
        ref={pages}
        testID="RoundPages"
        isNested
        count={slots.length}
        initialPage={initialPage}
        renderPage={renderPage}
        onSwiped={notePage}
      />
    </SlideFooter>
  );
}

interface SlotOfPageProps extends RoundPagesProps {
  pageAtom: Atom<number>;
  slots: readonly Slot[];
}

function SlotOfPage({pageAtom, slots, SetProgressText}: SlotOfPageProps) {
  const slot = slots[useAtomValue(pageAtom)];
  return slot && <SetProgressText slot={slot} />;
}
