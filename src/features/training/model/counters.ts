import {atom, useAtomValue} from 'jotai';
import {useMemo} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';

import type {PerformanceItem} from './performanceItems';
import {getSetAmount} from './slides';

type SetsToCount = readonly Parameters<typeof getSetAmount>[0][];

export function useCalculateTotalSets(sets: SetsToCount | null | undefined) {
  const {defaultDropsetBehaviour} = useProfileSettings().profileSettings;
  return useMemo(() => {
    const totalSets = (sets ?? []).reduce((total, set) => total + getSetAmount(set, defaultDropsetBehaviour), 0);
    return {
      totalSets,
      // The classic player logs a video once per round, so its workouts can have more completed sets than the total.
      getCompletionPercentage: (done: number) =>
        totalSets === 0 ? 0 : Math.min(100, Math.round((done / totalSets) * 100)),
    };
  }, [sets, defaultDropsetBehaviour]);
}

/** Counts the completed items. Memoize the result: each call creates a new atom. */
export const trainingPerformanceCompletionAtom = (items: Iterable<PerformanceItem | undefined>) => {
  const itemAtoms = [...items].flatMap(item => item?.atom ?? []);
  return atom(get => itemAtoms.filter(itemAtom => get(itemAtom).isCompleted).length);
};

/** Re-renders with each completed set, so use it only where the number is displayed. */
export function useTotalCompletedSets(performanceItemsMap: ReadonlyMap<string, PerformanceItem>) {
  const countAtom = useMemo(
    () => trainingPerformanceCompletionAtom(performanceItemsMap.values()),
    [performanceItemsMap],
  );
  return useAtomValue(countAtom);
}

/** The completed values as JSON, for comparison. Memoize the result: each call creates a new atom. */
export const createCompletedValuesAtom = (items: Iterable<PerformanceItem>) => {
  const itemAtoms = [...items].map(item => item.atom);
  return atom(get =>
    JSON.stringify(
      itemAtoms.map(itemAtom => {
        const {isCompleted, repsDone, weight} = get(itemAtom);
        return isCompleted && [repsDone, weight];
      }),
    ),
  );
};
