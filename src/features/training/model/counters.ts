import {atom, useAtomValue} from 'jotai';
import {useMemo} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';

import type {PerformanceItem} from './performanceItems';
import {getSetAmount} from './slides';

type CountedSets = readonly Parameters<typeof getSetAmount>[0][];

/** The number of sets as a client counts them, and which share of it `done` sets are, in whole percent. */
export function useCalculateTotalSets(sets: CountedSets | null | undefined) {
  const {defaultDropsetBehaviour} = useProfileSettings().profileSettings;
  return useMemo(() => {
    const totalSets = (sets ?? []).reduce((total, set) => total + getSetAmount(set, defaultDropsetBehaviour), 0);
    return {
      totalSets,
      // The classic player ticks a video once for each round: a workout logged with it may have more than there are.
      getCompletionPercentage: (done: number) =>
        totalSets === 0 ? 0 : Math.min(100, Math.round((done / totalSets) * 100)),
    };
  }, [sets, defaultDropsetBehaviour]);
}

/** How many of the items are ticked. Make it once for the same items, not on each render. */
export const trainingPerformanceCompletionAtom = (items: Iterable<PerformanceItem | undefined>) => {
  const cells = [...items].flatMap(item => item?.atom ?? []);
  return atom(get => cells.filter(cell => get(cell).isCompleted).length);
};

/** The same for the whole session. Only what shows the number should call it: it redraws with each tick. */
export function useTotalCompletedSets(performanceItemsMap: ReadonlyMap<string, PerformanceItem>) {
  const countAtom = useMemo(
    () => trainingPerformanceCompletionAtom(performanceItemsMap.values()),
    [performanceItemsMap],
  );
  return useAtomValue(countAtom);
}

/** What is done in the items, as one text to compare. Make it once for the same items, not on each render. */
export const createDoneAtom = (items: Iterable<PerformanceItem>) => {
  const cells = [...items].map(item => item.atom);
  return atom(get =>
    JSON.stringify(
      cells.map(cell => {
        const {isCompleted, repsDone, weight} = get(cell);
        return isCompleted && [repsDone, weight];
      }),
    ),
  );
};
