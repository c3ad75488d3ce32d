import {usePreventRemove} from '@react-navigation/native';
import {useEffect, useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

/**
 * Holds the client on a screen with an activity that isn't saved: `onBack` answers every way back. `leave` leads on, once the
 * guard is lifted.
 */
export function usePreventLeaving({onBack}: {onBack: () => void}) {
  const [wayOut, setWayOut] = useState<{go: () => void}>();
  usePreventRemove(!wayOut, onBack);
  useEffect(() => wayOut?.go(), [wayOut]);
  return {leave: (go: () => void) => setWayOut({go})};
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
