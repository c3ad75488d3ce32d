import {atom, useStore} from 'jotai';
import {useCallback, useMemo, useState} from 'react';
import {z} from 'zod';

import {type ClientWorkoutPerformanceInput, MeasurementSystem} from '@/api/schemaTypes.generated';
import {useConst} from '@/core/react/useConst';
import {storedRecord} from '@/core/storage/storedRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {useMeasurementSystem} from '@/shared/measurement';
import {useConvertedTrainingPerformance} from '@/shared/workouts';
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
  type SavedPerformance,
  toMetricValues,
} from './performanceItems';
import type {TrainingExercise} from './slides';
import {useGetTrainingSetDropRounds} from './useDropSets';

interface TrainingPerformanceItemsOptions {
  /** The slides. Keep the list from render to render. */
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
  useConst(() => {
    if (sessionStorageKey)
      convertStoredCells(sessionStorageKey, getPerformanceSlots(exercises, getDropSetRounds), isImperial);
  });
  const cells = useMemo(
    () => openCells(performanceData, sessionStorageKey, onStored),
    [performanceData, sessionStorageKey, onStored],
  );

  const performanceItemsMap = useMemo(() => {
    const slots = getPerformanceSlots(exercises, getDropSetRounds);
    return new Map(
      slots.map((metadata): [string, PerformanceItem] => {
        const id = getTrainingPerformanceItemId(metadata);
        return [id, {atom: cells.getCell(id), metadata}];
      }),
    );
  }, [exercises, getDropSetRounds, cells]);

  const getPerformanceItem: GetPerformanceItem = useCallback(
    ref => performanceItemsMap.get(getTrainingPerformanceItemId(ref)),
    [performanceItemsMap],
  );

  const getPerformanceData = useCallback((): ClientWorkoutPerformanceInput[] => {
    const savedById = indexBySlot(savedRows);
    return [...performanceItemsMap].flatMap(([id, {atom: cell, metadata}]) => {
      const done = store.get(cell);
      if (!done.isCompleted) return [];
      const seed = cells.getSeedOf(id);
      const saved = savedById.get(id);
      const values = toMetricValues(done, {repType: metadata.repType, isImperial});
      if (saved && done.repsDone === seed.repsDone) values.repsDone = saved.repsDone ?? 0;
      if (saved && done.weight === seed.weight) values.weight = saved.weight ?? 0;
      return [{...metadata, ...values}];
    });
  }, [performanceItemsMap, cells, savedRows, isImperial, store]);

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

/** Once after the client has changed the system that they count in. */
function convertStoredCells(sessionStorageKey: string, slots: readonly PerformanceItemMetadata[], toImperial: boolean) {
  const system = toImperial ? MeasurementSystem.Imperial : MeasurementSystem.Metric;
  const units = storedRecord(getCellUnitsKey(sessionStorageKey), z.enum(MeasurementSystem), system);
  const before = units.read();
  units.write(system);
  if (before === system) return;
  for (const slot of slots) {
    const key = sessionStorageKey + getTrainingPerformanceItemId(slot);
    const state = parseStored<PerformanceItemState>(keyValueStore.get(key));
    if (state) keyValueStore.set(key, JSON.stringify(convertState(state, slot.repType, toImperial)));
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
  const getSeedOf = (id: string): PerformanceItemState => getSeed(savedById.get(id));
  const createCell = (id: string) =>
    sessionStorageKey ? atomWithKeyValueStorage(sessionStorageKey + id, getSeedOf(id), openStore) : atom(getSeedOf(id));
  return {
    getSeedOf,
    getCell: (id: string) => {
      const cell = cells.get(id) ?? createCell(id);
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
