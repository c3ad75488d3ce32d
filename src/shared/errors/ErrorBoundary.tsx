/*
 * Catches errors that its children throw while rendering, reports them and shows a fallback until
 * a retry clears the error state. A retry can come from the fallback, from a changed `retryKey`
 * or, with `autoRetry`, from the shared retry trigger. The children then render again, and a new
 * failure starts the same path over.
 */
import {Component, type ErrorInfo, type ReactNode} from 'react';

import {onRetryTriggered} from '@/core/retryTrigger';
import {useMessengerTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Alert, Text, YStack} from '@/ui';

interface ErrorBoundaryProps {
  children?: ReactNode;
  /** The default is a short message. */
  fallback?: ReactNode | ((retry: () => void, exceptionId: string | null, error: unknown) => ReactNode);
  /** Tags for the crash report. Always set `module`. */
  tags?: Record<string, string>;
  level?: 'log' | 'warning' | 'error' | 'fatal';
  /** Changing it retries children that failed to render. */
  retryKey?: number;
  /** Also retry when other failed content is retried (see `triggerRetry`). */
  autoRetry?: boolean;
}

interface ErrorBoundaryState {
  hasError: boolean;
  error: unknown;
  exceptionId: string | null;
}

/** Contains and reports render errors of its children. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  state: ErrorBoundaryState = {hasError: false, error: null, exceptionId: null};

  private unsubscribe: (() => void) | undefined;

  static getDerivedStateFromError(error: unknown): Partial<ErrorBoundaryState> {
    return {hasError: true, error};
  }

  componentDidCatch(error: unknown, errorInfo: ErrorInfo) {
    const {level, tags} = this.props;
    const exceptionId = crashReports.captureException(error, {level, tags, extra: {...errorInfo}});
    // The fallback has already rendered once by now, so function fallbacks must accept a null id
    // at first.
    this.setState({exceptionId});
    if (!this.props.autoRetry) return;
    // Drops an earlier subscription, so that one trigger doesn't retry twice.
    this.unsubscribe?.();
    this.unsubscribe = onRetryTriggered(this.retry);
  }

  componentDidUpdate({retryKey}: ErrorBoundaryProps) {
    // The state change in `retry` updates the component again, but with equal keys, so this
    // doesn't loop.
    if (retryKey !== this.props.retryKey && this.state.hasError) this.retry();
  }

  componentWillUnmount() {
    this.unsubscribe?.();
  }

  /**
   * An arrow function keeps `this` when it is passed to the fallback or the trigger.
   */
  private retry = () => {
    this.unsubscribe?.();
    this.setState({hasError: false, error: null, exceptionId: null});
  };

  render() {
    const {children, fallback} = this.props;
    const {hasError, exceptionId, error} = this.state;
    if (!hasError) return children;
    if (typeof fallback === 'function') return fallback(this.retry, exceptionId, error);
    // Only undefined selects the default message. A null fallback is valid and renders nothing, as
    // SilentErrorBoundary needs.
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
