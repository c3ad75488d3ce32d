import {Component, type ErrorInfo, type ReactNode} from 'react';

import {onSecondChance} from '@/core/secondChance';
import {useMessengerTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Alert, Text, YStack} from '@/ui';

interface ErrorBoundaryProps {
  children?: ReactNode;
  /** Stands in the place of the children that failed, instead of a short notice; null leaves it empty. A function gets the way to try again, and the report's id. */
  fallback?: ReactNode | ((retry: () => void, exceptionId: string | null) => ReactNode);
  /** `module` names the place in the code. */
  tags?: Record<string, string>;
  level?: 'log' | 'warning' | 'error' | 'fatal';
  /** Each new value gives children that failed another chance. */
  retryKey?: number;
  /** They get one with every other thing on screen that has failed, too. */
  heals?: boolean;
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

  static getDerivedStateFromError(): Partial<ErrorBoundaryState> {
    return {hasError: true};
  }

  componentDidCatch(error: unknown, errorInfo: ErrorInfo) {
    const {level, tags} = this.props;
    const exceptionId = crashReports.captureException(error, {level, tags, extra: {...errorInfo}});
    this.setState({error, exceptionId});
    if (!this.props.heals) return;
    this.stopWaiting?.();
    this.stopWaiting = onSecondChance(this.retry);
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
    if (!this.state.hasError) return children;
    if (typeof fallback === 'function') return fallback(this.retry, this.state.exceptionId);
    return fallback === undefined ? <ErrorComponent exceptionId={this.state.exceptionId} /> : fallback;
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
