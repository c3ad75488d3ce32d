import {useIsFocused, useNavigation, usePreventRemove} from '@react-navigation/native';
import {useEffect, useRef, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

export interface ExitConfirmationOptions {
  /** If one of them is true, the user can leave without confirming. */
  otherAllowedExitConditions: readonly boolean[];
  /** Replaces the default dialog. `leave` may be called late, and before or after `stay`. */
  showCustomComponent?: (leave: () => void, stay: () => void) => void;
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
  const dialog = useRef<Parameters<typeof Dialog.show>[0]>(undefined);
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
    dialog.current = {
      variant: 'destructive',
      title: t('exit_confirmation_modal.title'),
      description: t('exit_confirmation_modal.description'),
      submitLabel: t('common.confirm'),
      cancelLabel: t('common.cancel'),
      onSubmit: leave,
      onCancel: stay,
    };
    Dialog.show(dialog.current);
  };

  const canLeave = otherAllowedExitConditions.some(Boolean);
  usePreventRemove(!isLeaving && !canLeave, openExitConfirmation);
  // No confirmation needed any more: close the dialog.
  useEffect(() => {
    if (!canLeave || !dialog.current) return;
    Dialog.hide(dialog.current);
    isOpen.current = false;
  }, [canLeave]);
  // After `usePreventRemove` has been disabled.
  useEffect(() => {
    if (isLeaving && isFocused) navigation.goBack();
  }, [isLeaving, isFocused, navigation]);
  return {openExitConfirmation};
}
