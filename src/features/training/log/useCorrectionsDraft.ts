import {useStore} from 'jotai';
import {useMemo} from 'react';
import {z} from 'zod';

import {RepType} from '@/api/schemaTypes.generated';
import {useMeasurementSystem} from '@/shared/measurement';
import {openCorrections} from '@/shared/workouts/log';

import {createDoneAtom} from '../model/counters';
import type {PerformanceItem} from '../model/performanceItems';

const cellsSchema = z.record(
  z.string(),
  z.object({
    repsDone: z.number().optional(),
    weight: z.number().optional(),
    isCompleted: z.boolean(),
    wasChangedManually: z.boolean(),
    repType: z.enum(RepType).nullish(),
  }),
);

export interface KeptCorrectionsOptions {
  clientWorkoutId: string;
  items: ReadonlyMap<string, PerformanceItem>;
  /** The server's answer, which the corrections build on. */
  savedPerformance: unknown;
}

/** The corrected sets of a logged workout, as the phone keeps them for after the app's end. */
export function useCorrectionsDraft({clientWorkoutId, items, savedPerformance}: KeptCorrectionsOptions) {
  const store = useStore();
  const {measurementSystem} = useMeasurementSystem();
  const kept = useMemo(
    () => openCorrections('done', clientWorkoutId, [measurementSystem, savedPerformance], cellsSchema),
    [clientWorkoutId, measurementSystem, savedPerformance],
  );
  const doneAtom = useMemo(() => createDoneAtom(items.values()), [items]);
  return {
    /** What is done at this moment, as one text to compare. */
    doneAtom,
    /** For the first render, before the sets are drawn. */
    bringBack: () => {
      for (const [id, state] of Object.entries(kept.read() ?? {})) {
        const item = items.get(id);
        if (item) store.set(item.atom, state);
      }
    },
    keep: () => kept.write(Object.fromEntries(Array.from(items, ([id, item]) => [id, store.get(item.atom)]))),
    forget: kept.remove,
  };
}
