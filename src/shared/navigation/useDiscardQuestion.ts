import {useNavigation, usePreventRemove} from '@react-navigation/native';
import {type RefObject, useRef} from 'react';

import {useMobileTranslation} from '@/i18n';
import {Dialog} from '@/ui';

interface DiscardQuestion {
  /** There is something that would be lost. */
  isNeeded: boolean;
  /** Lets the screen go at once: it may close before `isNeeded` has been drawn anew. */
  isDone: RefObject<boolean>;
  title: string;
  description: string;
  submitLabel: string;
}

/** Asks, once, before a screen is left with what was entered there. */
export function useDiscardQuestion({isNeeded, isDone, ...texts}: DiscardQuestion) {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const isAsked = useRef(false);
  usePreventRemove(isNeeded, ({data: {action}}) => {
    if (isDone.current) return navigation.dispatch(action);
    if (isAsked.current) return;
    isAsked.current = true;
    Dialog.show({
      ...texts,
      variant: 'destructive',
      cancelLabel: t('cancel'),
      onSubmit: () => {
        isAsked.current = false;
        navigation.dispatch(action);
      },
      onCancel: () => {
        isAsked.current = false;
      },
    });
  });
}
