import {useNavigation, usePreventRemove} from '@react-navigation/native';
import {useRef, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

import type {AddedFood} from '../foods/addedFoods';

interface SubmissionOptions {
  hasFoods: boolean;
  /** A promise that gives false sets the foods free again. */
  onSubmit: (foods: AddedFood[]) => Promise<boolean> | void;
}

/** Hands the picked foods over once. Until then nobody leaves them behind by mistake. */
export function useSubmission({hasFoods, onSubmit}: SubmissionOptions) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation();
  // The next press, or the way out, may come before the lock has been drawn.
  const isLocked = useRef(false);
  const [isSubmitted, setIsSubmitted] = useState(false);
  const setLocked = (locked: boolean) => {
    isLocked.current = locked;
    setIsSubmitted(locked);
  };

  usePreventRemove(hasFoods && !isSubmitted, ({data: {action}}) => {
    const leave = () => navigation.dispatch(action);
    if (isLocked.current) return leave();
    Dialog.show({
      variant: 'destructive',
      title: t('food_diary.discard_log'),
      description: t('food_diary.discard_log_description'),
      submitLabel: t('food_diary.discard'),
      cancelLabel: t('common.cancel'),
      onSubmit: leave,
    });
  });

  const submit = async (foods: AddedFood[]) => {
    if (isLocked.current) return;
    setLocked(true);
    let isDone: boolean | void = false;
    try {
      isDone = await onSubmit(foods);
    } finally {
      if (isDone === false) setLocked(false);
    }
  };
  return {isSubmitted, submit};
}
