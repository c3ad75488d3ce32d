import {usePreventRemove} from '@react-navigation/native';
import {type RefObject, useEffect, useRef} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

import {useResumeNavigation} from './useResumeNavigation';

interface DiscardOptions {
  /** Default: "Unsaved changes". */
  title?: string;
  description?: string;
  submitLabel?: string;
  /** For screens that close before they re-render with `hasChanges: false`. */
  isDone?: RefObject<boolean>;
  /** Clear the stored draft here. */
  onDiscard?: () => void;
}

/**
 * Asks before the user leaves a screen with unsaved changes. With `useSaveAndClose`, pass `isChanged && !isSaving`. If only a part of
 * the screen closes, call `confirmFirst(close)`.
 */
export function useConfirmDiscard(hasChanges: boolean, {isDone, onDiscard, ...texts}: DiscardOptions = {}) {
  const {createResume} = useResumeNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const dialog = useRef<Parameters<typeof Dialog.show>[0]>(undefined);
  const clearDialog = () => {
    dialog.current = undefined;
  };

  const ask = (leave: () => void) => {
    if (isDone?.current) return leave();
    if (dialog.current) return;
    dialog.current = {
      title: t('unsaved_changes'),
      description: t('unsaved_changes_message'),
      submitLabel: t('discard'),
      ...texts,
      variant: 'destructive',
      cancelLabel: t('cancel'),
      onSubmit: () => {
        clearDialog();
        onDiscard?.();
        leave();
      },
      onCancel: clearDialog,
    };
    Dialog.show(dialog.current);
  };
  usePreventRemove(hasChanges, ({data: {action}}) => ask(createResume(action)));

  // Saved or unmounted: close the dialog.
  useEffect(() => {
    if (!hasChanges) return;
    return () => {
      if (dialog.current) Dialog.hide(dialog.current);
      dialog.current = undefined;
    };
  }, [hasChanges]);

  return {confirmFirst: (leave: () => void) => (hasChanges ? ask(leave) : leave())};
}
