import type {ComponentProps} from 'react';

import {triggerRetry} from '@/core/retryTrigger';
import {useMobileTranslation} from '@/i18n';
import {Alert} from '@/ui';

interface RetryAlertProps extends Omit<ComponentProps<typeof Alert>, 'variant' | 'text' | 'action'> {
  /** Such as a query's `refetch`. */
  onRetry: () => void | Promise<unknown>;
}

/** Stands in a screen for a part that could not be loaded. */
export function RetryAlert({onRetry, ...props}: RetryAlertProps) {
  const {t} = useMobileTranslation();
  const askAgain = async () => onRetry();
  const retry = () => {
    askAgain().catch(() => undefined);
    triggerRetry();
  };
  return (
    <Alert
      {...props}
      variant="error"
      text={t('error.something_went_wrong')}
      action={{label: t('common.try_again'), onPress: retry}}
    />
  );
}
