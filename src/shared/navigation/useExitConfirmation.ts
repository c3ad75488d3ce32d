import {useIsFocused, useNavigation, usePreventRemove} from '@react-navigation/native';
import {useEffect, useRef, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

export interface ExitConfirmationOptions {
  /** While one of them holds, the screen may be left without a question. */
  otherAllowedExitConditions: readonly boolean[];
  /** Asks in place of the usual dialog. `leave` may come late, and before or after `stay`. */
  showCustomComponent?: (leave: () => void, stay: () => void) => void;
  /** The user leaves. */
  onConfirm?: () => void;
}

/** Keeps a screen from being left by accident: every way out asks first. `openExitConfirmation` asks by itself. */
export function useExitConfirmation({
  otherAllowedExitConditions,
  showCustomComponent,
  onConfirm,
}: ExitConfirmationOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const isOpen = useRef(false);
  const question = useRef<Parameters<typeof Dialog.show>[0]>(undefined);
  const hasLeft = useRef(false);
  const [isLeaving, setIsLeaving] = useState(false);

  const stay = () => {
    isOpen.current = false;
  };
  const leave = () => {
    isOpen.current = false;
    if (hasLeft.current) return;
    hasLeft.current = true;
    onConfirm?.();
    setIsLeaving(true);
  };

  const openExitConfirmation = () => {
    if (isOpen.current) return;
    isOpen.current = true;
    if (showCustomComponent) return showCustomComponent(leave, stay);
    question.current = {
      variant: 'destructive',
      title: t('exit_confirmation_modal.title'),
      description: t('exit_confirmation_modal.description'),
      submitLabel: t('common.confirm'),
      cancelLabel: t('common.cancel'),
      onSubmit: leave,
      onCancel: stay,
    };
    Dialog.show(question.current);
  };

  const isFree = otherAllowedExitConditions.some(Boolean);
  usePreventRemove(!isLeaving && !isFree, openExitConfirmation);
  // What was under way has ended meanwhile: there is nothing left to ask.
  useEffect(() => {
    if (!isFree || !question.current) return;
    Dialog.hide(question.current);
    isOpen.current = false;
  }, [isFree]);
  // Once the guard is lifted.
  useEffect(() => {
    if (isLeaving && isFocused) navigation.goBack();
  }, [isLeaving, isFocused, navigation]);
  return {openExitConfirmation};
}
