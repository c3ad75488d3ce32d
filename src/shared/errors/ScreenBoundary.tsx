import {useIsFocused, useNavigation} from '@react-navigation/native';
import type {ReactNode} from 'react';

import {ErrorBoundary} from './ErrorBoundary';
import {ErrorScreen} from './ErrorScreen';

interface BrokenScreenProps {
  error: unknown;
  exceptionId: string | null;
  onRetry: () => void;
}

function BrokenScreen({error, exceptionId, onRetry}: BrokenScreenProps) {
  const navigation = useNavigation();
  // The first screen can't go back: the boundary around the navigator offers to restart the app.
  if (useIsFocused() && !navigation.canGoBack()) throw error;
  return <ErrorScreen exceptionId={exceptionId} onPressRetry={onRetry} />;
}

/** Keeps the rest of the app usable when one screen fails to render. */
export const ScreenBoundary = ({module, children}: {module: string; children: ReactNode}) => (
  <ErrorBoundary
    level="error"
    tags={{module}}
    fallback={(retry, exceptionId, error) => <BrokenScreen error={error} exceptionId={exceptionId} onRetry={retry} />}
  >
    {children}
  </ErrorBoundary>
);
