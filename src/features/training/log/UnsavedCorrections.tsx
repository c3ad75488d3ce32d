import {useAtomValue, useStore} from 'jotai';
import {useEffect, useEffectEvent, useState} from 'react';

import {useConfirmDiscard} from '@/shared/navigation';
import {useHasCorrectedSets, workoutEditDraft} from '@/shared/workouts/log';

import {type CorrectionsDraftOptions, useCorrectionsDraft} from './useCorrectionsDraft';

interface UnsavedCorrectionsProps extends CorrectionsDraftOptions {
  /** Whether the workout is being saved or deleted. */
  isBusy: boolean;
}

/**
 * Stores corrected sets on the phone and asks before discarding them. An empty component, so that completing a set
 * doesn't re-render the list.
 */
export function UnsavedCorrections({isBusy, ...options}: UnsavedCorrectionsProps) {
  const {clientWorkoutId, savedPerformance} = options;
  const store = useStore();
  const {completedValuesAtom, restore, persist, clear} = useCorrectionsDraft(options);
  const [saved, setSaved] = useState(() => {
    const fromServer = {savedPerformance, done: store.get(completedValuesAtom)};
    restore();
    return fromServer;
  });
  if (saved.savedPerformance !== savedPerformance) setSaved({savedPerformance, done: store.get(completedValuesAtom)});
  const done = useAtomValue(completedValuesAtom);
  const persistCorrections = useEffectEvent(() => (done === saved.done ? clear() : persist()));
  useEffect(() => persistCorrections(), [done, saved]);

  const hasCorrectedSets = useHasCorrectedSets(clientWorkoutId);
  useConfirmDiscard(hasCorrectedSets && !isBusy, {onDiscard: workoutEditDraft(clientWorkoutId).clear});
  return null;
}
