import {atom, useStore} from 'jotai';
import {useCallback, useMemo, useState} from 'react';
import {z} from 'zod';

import {type ClientWorkoutPerformanceInput, MeasurementSystem} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {storedRecord} from '@/core/storage/storedRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {useMeasurementSystem} from '@/shared/measurement';
import {toMetricSet, useConvertedTrainingPerformance} from '@/shared/workouts';
import {parseStoredJson} from '@/shared/workouts/parseStoredJson';

import {atomWithKeyValueStorage} from './atomWithKeyValueStorage';
import {getUnitsKey} from './getUnitsKey';
import {
  convertState,
  getInitialState,
  type GetPerformanceItem,
  getPerformanceSlots,
  getTrainingPerformanceItemId,
  type PerformanceItem,
  type PerformanceItemAtom,
  type PerformanceItemMetadata,
  type PerformanceItemState,
  type PerformanceSlot,
  type SavedPerformance,
} from './performanceItems';
import type {TrainingSlide} from './slides';
import {useGetTrainingSetDropRounds} from './useDropSets';

interface TrainingPerformanceItemsOptions {
  /** In the server's units. Keep the list stable between renders. */
  slides: readonly TrainingSlide[];
  /** The sets of a logged workout, in the server's units. Unchanged values are sent back exactly as they were. */
  savedPerformance?: SavedPerformance[] | null;
  /** The session's `trainingSessionStorageKey`. Without it, nothing is stored. */
  sessionStorageKey?: string | null;
  /** Called after each stored change. Keep it stable between renders. */
  onStored?: () => void;
}

/** Creates an atom for everything in a session that can be completed. */
export function useTrainingPerformanceItems({
  slides,
  savedPerformance,
  sessionStorageKey,
  onStored,
}: TrainingPerformanceItemsOptions) {
  const store = useStore();
  const {isImperial} = useMeasurementSystem();
  const {getDropSetRounds} = useGetTrainingSetDropRounds();

  const savedRows = useStableValue(savedPerformance);
  const performanceData = useConvertedTrainingPerformance(savedRows);
  const slots = useMemo(() => getPerformanceSlots(slides, getDropSetRounds), [slides, getDropSetRounds]);
  useConst(() => {
    if (sessionStorageKey) convertStoredItems(sessionStorageKey, slots, isImperial);
  });
  const itemAtoms = useMemo(
    () => createItemAtoms(performanceData, sessionStorageKey, onStored),
    [performanceData, sessionStorageKey, onStored],
  );

  const performanceItemsMap = useMemo(
    () =>
      new Map(
        slots.map(({metadata}): [string, PerformanceItem] => [
          getTrainingPerformanceItemId(metadata),
          {atom: itemAtoms.getItemAtom(metadata), metadata},
        ]),
      ),
    [slots, itemAtoms],
  );

  const getPerformanceItem: GetPerformanceItem = useCallback(
    ref => performanceItemsMap.get(getTrainingPerformanceItemId(ref)),
    [performanceItemsMap],
  );

  const getPerformanceData = useCallback((): ClientWorkoutPerformanceInput[] => {
    const savedById = indexBySlot(savedRows);
    return slots.flatMap(({metadata, storedSets}) => {
      const {isCompleted, repsDone = 0, weight = 0} = store.get(itemAtoms.getItemAtom(metadata));
      if (!isCompleted) return [];
      const done = {...metadata, repsDone, weight};
      const saved = savedById.get(getTrainingPerformanceItemId(metadata));
      return [isImperial ? toMetricSet(done, saved ? [saved, ...storedSets] : storedSets) : done];
    });
  }, [slots, itemAtoms, savedRows, isImperial, store]);

  const unmatchedPerformance = useMemo(
    () => (savedRows ?? []).filter(row => !performanceItemsMap.has(getTrainingPerformanceItemId(row))).map(toInput),
    [savedRows, performanceItemsMap],
  );

  return {
    /** By slot id, in the order of the slides. */
    performanceItemsMap,
    getPerformanceItem,
    /** The completed sets, in the server's units. */
    getPerformanceData,
    /** Saved sets that are no longer part of the plan. Send them back with the others, but don't count them. */
    unmatchedPerformance,
    /** Deletes the stored values and ignores later writes, such as from a field that loses focus. */
    cleanPerformanceItemsStorage: itemAtoms.clean,
  };
}

/** Returns the same object while the value is equal: a refetch must not reset the sets entered since. */
function useStableValue<Value>(value: Value) {
  const [stableValue, setStableValue] = useState(value);
  if (value === stableValue || JSON.stringify(value) === JSON.stringify(stableValue)) return stableValue;
  setStableValue(value);
  return value;
}

const indexBySlot = <Row extends SavedPerformance>(rows: readonly Row[] | null | undefined) =>
  new Map(rows?.map(row => [getTrainingPerformanceItemId(row), row]));

/** Converts the stored values if the client or the plan has switched units. */
function convertStoredItems(sessionStorageKey: string, slots: readonly PerformanceSlot[], isImperial: boolean) {
  const system = isImperial ? MeasurementSystem.Imperial : MeasurementSystem.Metric;
  const units = storedRecord(getUnitsKey(sessionStorageKey), z.enum(MeasurementSystem), system);
  const hasChanged = units.read() !== system;
  units.write(system);
  for (const slot of slots) {
    const key = sessionStorageKey + getTrainingPerformanceItemId(slot.metadata);
    const state = parseStoredJson<PerformanceItemState>(keyValueStore.get(key));
    if (state) keyValueStore.set(key, JSON.stringify(convertState(state, slot, hasChanged ? system : undefined)));
  }
}

/** Creates each atom only once, so the values survive a change of the plan. */
function createItemAtoms(
  performanceData: readonly SavedPerformance[] | null | undefined,
  sessionStorageKey: string | null | undefined,
  onStored: (() => void) | undefined,
) {
  const savedById = indexBySlot(performanceData);
  const itemAtoms = new Map<string, PerformanceItemAtom>();
  let isCleared = false;
  const guardedStore = {
    get: keyValueStore.get,
    set: (key: string, text: string) => {
      if (isCleared) return;
      keyValueStore.set(key, text);
      onStored?.();
    },
  };
  const createItemAtom = (id: string, repType: PerformanceItemMetadata['repType']) => {
    const seed = getInitialState(savedById.get(id), repType);
    return sessionStorageKey ? atomWithKeyValueStorage(sessionStorageKey + id, seed, guardedStore) : atom(seed);
  };
  return {
    getItemAtom: (slot: PerformanceItemMetadata) => {
      const id = getTrainingPerformanceItemId(slot);
      const itemAtom = itemAtoms.get(id) ?? createItemAtom(id, slot.repType);
      itemAtoms.set(id, itemAtom);
      return itemAtom;
    },
    clean: () => {
      if (!sessionStorageKey) return;
      isCleared = true;
      keyValueStore.remove(...keyValueStore.keys().filter(key => key.startsWith(sessionStorageKey)));
    },
  };
}

const toInput = ({
  exerciseId,
  exerciseIndex,
  roundIndex,
  uniqueExerciseId,
  dropIndex,
  supersetChildIndex,
  repType,
  repsDone,
  weight,
}: SavedPerformance): ClientWorkoutPerformanceInput => ({
  exerciseId: exerciseId ?? '',
  exerciseIndex: exerciseIndex ?? 0,
  roundIndex: roundIndex ?? 0,
  uniqueExerciseId,
  dropIndex,
  supersetChildIndex,
  repType,
  repsDone,
  weight,
});
