import {usePreventRemove} from '@react-navigation/native';
import {type RefObject, useEffect, useRef} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

import {useResumeNavigation} from './useResumeNavigation';

interface DiscardOptions {
  /** "Unsaved changes" where not given. */
  title?: string;
  description?: string;
  submitLabel?: string;
  /** For a screen that closes in the press that ends its work, before `hasChanges` could be drawn anew. */
  isDone?: RefObject<boolean>;
  /** For what the phone has kept of it. */
  onDiscard?: () => void;
}

/**
 * Asks, once, before a screen is left with what was entered there. Beside `useSaveAndClose`: `isChanged && !isSaving`. A form that
 * closes while its screen stays gets to ask too: `confirmFirst(close)`.
 */
export function useConfirmDiscard(hasChanges: boolean, {isDone, onDiscard, ...texts}: DiscardOptions = {}) {
  const {keep} = useResumeNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const question = useRef<Parameters<typeof Dialog.show>[0]>(undefined);
  const forget = () => {
    question.current = undefined;
  };

  const ask = (leave: () => void) => {
    if (isDone?.current) return leave();
    if (question.current) return;
    question.current = {
      title: t('unsaved_changes'),
      description: t('unsaved_changes_message'),
      submitLabel: t('discard'),
      ...texts,
      variant: 'destructive',
      cancelLabel: t('cancel'),
      onSubmit: () => {
        forget();
        onDiscard?.();
        leave();
      },
      onCancel: forget,
    };
    Dialog.show(question.current);
  };
  usePreventRemove(hasChanges, ({data: {action}}) => ask(keep(action)));

  // What was being saved has arrived, or the screen has gone: there is nothing left to ask.
  useEffect(() => {
    if (!hasChanges) return;
    return () => {
      if (question.current) Dialog.hide(question.current);
      question.current = undefined;
    };
  }, [hasChanges]);

  return {confirmFirst: (leave: () => void) => (hasChanges ? ask(leave) : leave())};
}
