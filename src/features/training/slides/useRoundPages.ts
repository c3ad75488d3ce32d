import {atom, useSetAtom, useStore} from 'jotai';
import {useCallback, useRef} from 'react';

import {useConst} from '@/core/react/useConst';

import type {PerformanceItemRef} from '../model/performanceItems';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import type {PagesHandle} from './Pages';

/**
 * The rounds and drops of a set on one slide, a page for each of its slots. The session remembers which one showed last; a
 * session that is resumed goes on at the first one that isn't done.
 */
export function useRoundPages(slots: readonly PerformanceItemRef[]) {
  const count = slots.length;
  const store = useStore();
  const {roundIndexMap, getPerformanceItem} = useTrainingSessionContext();
  const {goToNextSet} = useTrainingSetSlideContext();
  const {setIndex} = useTrainingExerciseContext().trainingExercise;
  const ref = useRef<PagesHandle>(null);
  const initialPage = useConst(() => {
    const isOpen = (slot: PerformanceItemRef) => {
      const item = getPerformanceItem(slot);
      return item && !store.get(item.atom).isCompleted;
    };
    return roundIndexMap.get(setIndex) ?? Math.max(0, slots.findIndex(isOpen));
  });
  /** Only what shows the number reads it: a page more must not redraw the pages. */
  const pageAtom = useConst(() => atom(initialPage));
  const setPage = useSetAtom(pageAtom);

  const onSwiped = useCallback(
    (page: number) => {
      roundIndexMap.set(setIndex, page);
      setPage(page);
    },
    [roundIndexMap, setIndex, setPage],
  );
  const goOnFrom = useCallback(
    (page: number) => {
      if (page === count - 1) {
        goToNextSet();
        return;
      }
      ref.current?.scrollToPage(page + 1);
      onSwiped(page + 1);
    },
    [count, goToNextSet, onSwiped],
  );
  return {pageAtom, goOnFrom, pages: {ref, count, initialPage, onSwiped, isNested: true}};
}
