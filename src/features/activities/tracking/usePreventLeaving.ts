/*
 * Guards a screen against being left with unsaved work, and builds the dialog that confirms
 * discarding it.
 */
import {usePreventRemove} from '@react-navigation/native';
import {useEffect, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

/** Calls `onBack` instead of leaving a screen with an unsaved activity. `leave` removes the guard and navigates. */
export function usePreventLeaving({onBack}: {onBack: () => void}) {
  const [exit, setExit] = useState<{navigate: () => void}>();
  usePreventRemove(!exit, onBack);
  // Navigation waits for the effect, because the guard is lifted only by the render in which
  // `exit` is set. Called directly from `leave`, it would still be intercepted and end in
  // `onBack`.
  useEffect(() => exit?.navigate(), [exit]);
  return {leave: (navigate: () => void) => setExit({navigate})};
}

export function useDiscardDialog() {
  const {t} = useMobileTranslation();
  return ({onDiscard}: {onDiscard: () => void}) =>
    Dialog.show({
      title: t('activity_tracker.discard_activity_confirm_title'),
      description: t('activity_tracker.discard_activity_confirm_message'),
      cancelLabel: t('common.cancel'),
      submitLabel: t('common.discard'),
      onSubmit: onDiscard,
    });
}
