/*
 * Connects the editable atoms of a logged workout's sets with a stored draft. The caller restores
 * the draft into the atoms, persists them as they change and clears the draft when it is no longer
 * needed.
 */
import {useStore} from 'jotai';
import {useMemo} from 'react';
import {z} from 'zod';

import {RepType} from '@/api/schemaTypes.generated';
import {useMeasurementSystem} from '@/shared/measurement';
import {getCorrectionsDraft} from '@/shared/workouts/log';

import {createCompletedValuesAtom} from '../model/counters';
import type {PerformanceItem} from '../model/performanceItems';

/**
 * Keep it in step with `PerformanceItemState`: zod drops keys that an object schema doesn't name,
 * so a new field would be lost on restore.
 */
const setsSchema = z.record(
  z.string(),
  z.object({
    repsDone: z.number().optional(),
    weight: z.number().optional(),
    isCompleted: z.boolean(),
    wasChangedManually: z.boolean(),
    repType: z.enum(RepType).nullish(),
  }),
);

export interface CorrectionsDraftOptions {
  clientWorkoutId: string;
  items: ReadonlyMap<string, PerformanceItem>;
  /** The server's response, on which the corrections are based. */
  savedPerformance: unknown;
}

/** The unsaved corrections to a logged workout's sets. They survive a restart. */
export function useCorrectionsDraft({clientWorkoutId, items, savedPerformance}: CorrectionsDraftOptions) {
  const store = useStore();
  const {measurementSystem} = useMeasurementSystem();
  // The entered weights are in the client's units, so the draft depends on the units as well as on
  // the server's response.
  const draft = useMemo(
    () => getCorrectionsDraft('done', clientWorkoutId, [measurementSystem, savedPerformance], setsSchema),
    [clientWorkoutId, measurementSystem, savedPerformance],
  );
  const completedValuesAtom = useMemo(() => createCompletedValuesAtom(items.values()), [items]);
  return {
    completedValuesAtom,
    /** Call it in the first render, before the sets are displayed. */
    restore: () => {
      for (const [id, state] of Object.entries(draft.read() ?? {})) {
        // A draft may name sets that the plan no longer has. They are skipped.
        const item = items.get(id);
        if (item) store.set(item.atom, state);
      }
    },
    persist: () => draft.write(Object.fromEntries(Array.from(items, ([id, item]) => [id, store.get(item.atom)]))),
    clear: draft.remove,
  };
}
