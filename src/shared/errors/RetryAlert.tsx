/*
 * Shows an error alert whose button runs the caller's retry and also triggers the retry of other
 * failed content, without waiting for the first to finish.
 */
import type {ComponentProps} from 'react';

import {triggerRetry} from '@/core/retryTrigger';
import {useMobileTranslation} from '@/i18n';
import {Alert} from '@/ui';

interface RetryAlertProps extends Omit<ComponentProps<typeof Alert>, 'variant' | 'text' | 'action'> {
  /** Usually a query's `refetch`. */
  onRetry: () => void | Promise<unknown>;
}

/** For a part of a screen that failed to load. */
export function RetryAlert({onRetry, ...props}: RetryAlertProps) {
  const {t} = useMobileTranslation();
  // Being async, it turns a synchronous throw into a rejection too, so the catch below covers
  // both.
  const runRetry = async () => onRetry();
  const retry = () => {
    runRetry().catch(() => undefined);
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
