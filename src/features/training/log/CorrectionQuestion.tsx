import {useAtomValue, useStore} from 'jotai';
import {useEffect, useEffectEvent, useState} from 'react';

import {useConfirmDiscard} from '@/shared/navigation';
import {useHasCorrectedSets, workoutEditDraft} from '@/shared/workouts/log';

import {type KeptCorrectionsOptions, useCorrectionsDraft} from './useCorrectionsDraft';

interface CorrectionQuestionProps extends KeptCorrectionsOptions {
  /** The workout is being saved or deleted. */
  isBusy: boolean;
}

/**
 * Keeps corrected sets on the phone and asks before they are discarded. A component without content, so that completing a set
 * doesn't re-render the list.
 */
export function CorrectionQuestion({isBusy, ...options}: CorrectionQuestionProps) {
  const {clientWorkoutId, savedPerformance} = options;
  const store = useStore();
  const {doneAtom, bringBack, keep, forget} = useCorrectionsDraft(options);
  const [saved, setSaved] = useState(() => {
    const fromServer = {savedPerformance, done: store.get(doneAtom)};
    bringBack();
    return fromServer;
  });
  if (saved.savedPerformance !== savedPerformance) setSaved({savedPerformance, done: store.get(doneAtom)});
  const done = useAtomValue(doneAtom);
  const keepCorrections = useEffectEvent(() => (done === saved.done ? forget() : keep()));
  useEffect(() => keepCorrections(), [done, saved]);

  const hasCorrectedSets = useHasCorrectedSets(clientWorkoutId);
  useConfirmDiscard(hasCorrectedSets && !isBusy, {onDiscard: workoutEditDraft(clientWorkoutId).clear});
  return null;
}
