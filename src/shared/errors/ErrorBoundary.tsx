import {Component, type ErrorInfo, type ReactNode} from 'react';

import {onRetryTriggered} from '@/core/retryTrigger';
import {useMessengerTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Alert, Text, YStack} from '@/ui';

interface ErrorBoundaryProps {
  children?: ReactNode;
  /** Replaces children that failed to render. Default: a short notice. */
  fallback?: ReactNode | ((retry: () => void, exceptionId: string | null, error: unknown) => ReactNode);
  /** `module` names the place in the code. */
  tags?: Record<string, string>;
  level?: 'log' | 'warning' | 'error' | 'fatal';
  /** Each new value gives children that failed another chance. */
  retryKey?: number;
  /** They get one with every other thing on screen that has failed, too. */
  autoRetry?: boolean;
}

interface ErrorBoundaryState {
  hasError: boolean;
  error: unknown;
  exceptionId: string | null;
}

/** Keeps a failure while drawing to its children, reports it, and shows that something is missing. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  state: ErrorBoundaryState = {hasError: false, error: null, exceptionId: null};

  private stopWaiting: (() => void) | undefined;

  static getDerivedStateFromError(error: unknown): Partial<ErrorBoundaryState> {
    return {hasError: true, error};
  }

  componentDidCatch(error: unknown, errorInfo: ErrorInfo) {
    const {level, tags} = this.props;
    const exceptionId = crashReports.captureException(error, {level, tags, extra: {...errorInfo}});
    this.setState({exceptionId});
    if (!this.props.autoRetry) return;
    this.stopWaiting?.();
    this.stopWaiting = onRetryTriggered(this.retry);
  }

  componentDidUpdate({retryKey}: ErrorBoundaryProps) {
    if (retryKey !== this.props.retryKey && this.state.hasError) this.retry();
  }

  componentWillUnmount() {
    this.stopWaiting?.();
  }

  private retry = () => {
    this.stopWaiting?.();
    this.setState({hasError: false, error: null, exceptionId: null});
  };

  render() {
    const {children, fallback} = this.props;
    const {hasError, exceptionId, error} = this.state;
    if (!hasError) return children;
    if (typeof fallback === 'function') return fallback(this.retry, exceptionId, error);
    return fallback === undefined ? <ErrorComponent exceptionId={exceptionId} /> : fallback;
  }
}

function ErrorComponent({exceptionId}: {exceptionId: string | null}) {
  const {t} = useMessengerTranslation();
  return (
    <Alert
      variant="error"
      mx="$16"
      text={
        <YStack fs={1}>
          <Text>{t('generic_error')}</Text>
          {exceptionId && (
            <Text variant="caption2" selectable>
              ID: {exceptionId}
            </Text>
          )}
        </YStack>
      }
    />
  );
}
