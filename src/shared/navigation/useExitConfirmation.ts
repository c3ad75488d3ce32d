import {useIsFocused, useNavigation, usePreventRemove} from '@react-navigation/native';
import {useEffect, useRef, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

export interface ExitConfirmationOptions {
  /** If one of them is true, the user can leave without confirming. */
  otherAllowedExitConditions: readonly boolean[];
  /** Replaces the default dialog. `leave` may be called late, and before or after `stay`. Returns a function that hides it. */
  showCustomComponent?: (leave: () => void, stay: () => void) => () => void;
  onConfirm?: () => void;
}

/** Asks before the user leaves the screen, by any button or gesture. `openExitConfirmation` opens the dialog directly. */
export function useExitConfirmation({
  otherAllowedExitConditions,
  showCustomComponent,
  onConfirm,
}: ExitConfirmationOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const isOpen = useRef(false);
  const hide = useRef<() => void>(undefined);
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
    if (showCustomComponent) {
      hide.current = showCustomComponent(leave, stay);
      return;
    }
    const dialog = {
      variant: 'destructive',
      title: t('exit_confirmation_modal.title'),
      description: t('exit_confirmation_modal.description'),
      submitLabel: t('common.confirm'),
      cancelLabel: t('common.cancel'),
      onSubmit: leave,
      onCancel: stay,
    } as const;
    Dialog.show(dialog);
    hide.current = () => Dialog.hide(dialog);
  };

  const canLeave = otherAllowedExitConditions.some(Boolean);
  usePreventRemove(!isLeaving && !canLeave, openExitConfirmation);
  // No confirmation needed any more: close the dialog.
  useEffect(() => {
    if (!canLeave) return;
    hide.current?.();
    isOpen.current = false;
  }, [canLeave]);
  // After `usePreventRemove` has been disabled.
  useEffect(() => {
    if (isLeaving && isFocused) navigation.goBack();
  }, [isLeaving, isFocused, navigation]);
  return {openExitConfirmation};
}
