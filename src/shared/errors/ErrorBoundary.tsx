import {Component, type ErrorInfo, type ReactNode} from 'react';

import {useMessengerTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Alert, Text, YStack} from '@/ui';

interface ErrorBoundaryProps {
  children?: ReactNode;
  /** Stands in the place of the children that failed, instead of a short notice. */
  fallback?: ReactNode;
  /** `module` names the place in the code. */
  tags?: Record<string, string>;
  level?: 'log' | 'warning' | 'error' | 'fatal';
  /** Each new value gives children that failed another chance. */
  retryKey?: number;
  /** In milliseconds: they also get one by themselves. What fails again waits for a new `retryKey`. */
  retryAfter?: number;
}

interface ErrorBoundaryState {
  hasError: boolean;
  error: unknown;
  exceptionId: string | null;
}

/** Keeps a failure while drawing to its children, reports it, and shows that something is missing. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  state: ErrorBoundaryState = {hasError: false, error: null, exceptionId: null};

  private retryTimer: ReturnType<typeof setTimeout> | undefined;
  private hasRetried = false;

  static getDerivedStateFromError(): Partial<ErrorBoundaryState> {
    return {hasError: true};
  }

  componentDidCatch(error: unknown, errorInfo: ErrorInfo) {
    const {level, tags} = this.props;
    const exceptionId = crashReports.captureException(error, {level, tags, extra: {...errorInfo}});
    this.setState({error, exceptionId});
    const {retryAfter} = this.props;
    if (retryAfter === undefined || this.hasRetried) return;
    this.hasRetried = true;
    this.retryTimer = setTimeout(this.retry, retryAfter);
  }

  componentDidUpdate({retryKey}: ErrorBoundaryProps) {
    if (retryKey === this.props.retryKey) return;
    this.hasRetried = false;
    if (this.state.hasError) this.retry();
  }

  componentWillUnmount() {
    clearTimeout(this.retryTimer);
  }

  private retry = () => {
    clearTimeout(this.retryTimer);
    this.setState({hasError: false, error: null, exceptionId: null});
  };

  render() {
    const {children, fallback} = this.props;
    if (!this.state.hasError) return children;
    return fallback ?? <ErrorComponent exceptionId={this.state.exceptionId} />;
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
