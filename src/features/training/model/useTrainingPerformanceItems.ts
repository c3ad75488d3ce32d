import {atom, useStore} from 'jotai';
import {useCallback, useMemo, useState} from 'react';
import {z} from 'zod';

import {type ClientWorkoutPerformanceInput, MeasurementSystem} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {storedRecord} from '@/core/storage/storedRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {useMeasurementSystem} from '@/shared/measurement';
import {toMetricSet, useConvertedTrainingPerformance} from '@/shared/workouts';
import {parseStored} from '@/shared/workouts/parseStored';

import {atomWithKeyValueStorage} from './atomWithKeyValueStorage';
import {getCellUnitsKey} from './cellUnitsKey';
import {
  convertState,
  type GetPerformanceItem,
  getPerformanceSlots,
  getSeed,
  getTrainingPerformanceItemId,
  type PerformanceItem,
  type PerformanceItemAtom,
  type PerformanceItemMetadata,
  type PerformanceItemState,
  type PerformanceSlot,
  type SavedPerformance,
} from './performanceItems';
import type {TrainingExercise} from './slides';
import {useGetTrainingSetDropRounds} from './useDropSets';

interface TrainingPerformanceItemsOptions {
  /** The slides, as the server gave them: not in the client's units. Keep the list from render to render. */
  exercises: readonly TrainingExercise[];
  /** Of a logged workout, as the server gave it: it is converted here, and what nobody changed is sent back as it was. */
  savedPerformance?: SavedPerformance[] | null;
  /** `trainingSessionStorageKey` of a session under way; without it the cells live in memory. */
  sessionStorageKey?: string | null;
  /** Told that something was ticked or entered, and stored. Keep it from render to render. */
  onStored?: () => void;
}

/** A cell for everything in a session that can be ticked. */
export function useTrainingPerformanceItems({
  exercises,
  savedPerformance,
  sessionStorageKey,
  onStored,
}: TrainingPerformanceItemsOptions) {
  const store = useStore();
  const {isImperial} = useMeasurementSystem();
  const {getDropSetRounds} = useGetTrainingSetDropRounds();

  const savedRows = useSameWhileEqual(savedPerformance);
  const performanceData = useConvertedTrainingPerformance(savedRows);
  const slots = useMemo(() => getPerformanceSlots(exercises, getDropSetRounds), [exercises, getDropSetRounds]);
  useConst(() => {
    if (sessionStorageKey) convertStoredCells(sessionStorageKey, slots, isImperial);
  });
  const cells = useMemo(
    () => openCells(performanceData, sessionStorageKey, onStored),
    [performanceData, sessionStorageKey, onStored],
  );

  const performanceItemsMap = useMemo(
    () =>
      new Map(
        slots.map(({metadata}): [string, PerformanceItem] => [
          getTrainingPerformanceItemId(metadata),
          {atom: cells.getCell(metadata), metadata},
        ]),
      ),
    [slots, cells],
  );

  const getPerformanceItem: GetPerformanceItem = useCallback(
    ref => performanceItemsMap.get(getTrainingPerformanceItemId(ref)),
    [performanceItemsMap],
  );

  const getPerformanceData = useCallback((): ClientWorkoutPerformanceInput[] => {
    const savedById = indexBySlot(savedRows);
    return slots.flatMap(({metadata, known}) => {
      const {isCompleted, repsDone = 0, weight = 0} = store.get(cells.getCell(metadata));
      if (!isCompleted) return [];
      const done = {...metadata, repsDone, weight};
      const saved = savedById.get(getTrainingPerformanceItemId(metadata));
      return [isImperial ? toMetricSet(done, saved ? [saved, ...known] : known) : done];
    });
  }, [slots, cells, savedRows, isImperial, store]);

  const unplacedPerformance = useMemo(
    () => (savedRows ?? []).filter(row => !performanceItemsMap.has(getTrainingPerformanceItemId(row))).map(toInput),
    [savedRows, performanceItemsMap],
  );

  return {
    /** By slot id, in the order of the slides. */
    performanceItemsMap,
    getPerformanceItem,
    /** What is ticked at this moment, as the server keeps it. */
    getPerformanceData,
    /** Saved sets that the session has no place for any more. Send them on with the others, and count them nowhere. */
    unplacedPerformance,
    /** Forgets the stored cells, for good: a field that loses its focus afterwards doesn't bring them back. */
    cleanPerformanceItemsStorage: cells.clean,
  };
}

/** The first of equal values: an answer that was only fetched again must not wipe what was ticked since. */
function useSameWhileEqual<Value>(value: Value) {
  const [kept, setKept] = useState(value);
  if (value === kept || JSON.stringify(value) === JSON.stringify(kept)) return kept;
  setKept(value);
  return value;
}

const indexBySlot = <Row extends SavedPerformance>(rows: readonly Row[] | null | undefined) =>
  new Map(rows?.map(row => [getTrainingPerformanceItemId(row), row]));

/** Brings what was entered into the units in which the client and the plan count by now. */
function convertStoredCells(sessionStorageKey: string, slots: readonly PerformanceSlot[], isImperial: boolean) {
  const system = isImperial ? MeasurementSystem.Imperial : MeasurementSystem.Metric;
  const units = storedRecord(getCellUnitsKey(sessionStorageKey), z.enum(MeasurementSystem), system);
  const hasChanged = units.read() !== system;
  units.write(system);
  for (const slot of slots) {
    const key = sessionStorageKey + getTrainingPerformanceItemId(slot.metadata);
    const state = parseStored<PerformanceItemState>(keyValueStore.get(key));
    if (state) keyValueStore.set(key, JSON.stringify(convertState(state, slot, hasChanged ? system : undefined)));
  }
}

/** Makes each cell once, so that it outlives a plan that changes around it. */
function openCells(
  performanceData: readonly SavedPerformance[] | null | undefined,
  sessionStorageKey: string | null | undefined,
  onStored: (() => void) | undefined,
) {
  const savedById = indexBySlot(performanceData);
  const cells = new Map<string, PerformanceItemAtom>();
  let isClean = false;
  const openStore = {
    get: keyValueStore.get,
    set: (key: string, text: string) => {
      if (isClean) return;
      keyValueStore.set(key, text);
      onStored?.();
    },
  };
  const createCell = (id: string, repType: PerformanceItemMetadata['repType']) => {
    const seed = getSeed(savedById.get(id), repType);
    return sessionStorageKey ? atomWithKeyValueStorage(sessionStorageKey + id, seed, openStore) : atom(seed);
  };
  return {
    getCell: (slot: PerformanceItemMetadata) => {
      const id = getTrainingPerformanceItemId(slot);
      const cell = cells.get(id) ?? createCell(id, slot.repType);
      cells.set(id, cell);
      return cell;
    },
    clean: () => {
      if (!sessionStorageKey) return;
      isClean = true;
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
