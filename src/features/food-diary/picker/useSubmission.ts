import {useRef, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {useDiscardQuestion} from '@/shared/navigation';

import type {AddedFood} from '../foods/addedFoods';

interface SubmissionOptions {
  hasFoods: boolean;
  /** A promise that gives false sets the foods free again. */
  onSubmit: (foods: AddedFood[]) => Promise<boolean> | void;
  /** They are handed over, */
  onDone: () => void;
  /** or left behind. */
  onDiscard: () => void;
}

/** Hands the picked foods over once. Until then nobody leaves them behind by mistake. */
export function useSubmission({hasFoods, onSubmit, onDone, onDiscard}: SubmissionOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'food_diary'});
  // The next press, or the way out, may come before the lock has been drawn.
  const isLocked = useRef(false);
  const [isSubmitted, setIsSubmitted] = useState(false);
  const setLocked = (locked: boolean) => {
    isLocked.current = locked;
    setIsSubmitted(locked);
  };

  useDiscardQuestion(hasFoods && !isSubmitted, {
    isDone: isLocked,
    title: t('discard_log'),
    description: t('discard_log_description'),
    submitLabel: t('discard'),
    onDiscard,
  });

  const submit = async (foods: AddedFood[]) => {
    if (isLocked.current) return;
    setLocked(true);
    let isDone: boolean | void = false;
    try {
      isDone = await onSubmit(foods);
    } finally {
      if (isDone === false) setLocked(false);
      else onDone();
    }
  };
  return {isSubmitted, submit};
}
