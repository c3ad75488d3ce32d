import type {ReactNode} from 'react';

import {ErrorBoundary} from './ErrorBoundary';

interface SilentErrorBoundaryProps {
  /** Tag for the crash report. */
  module: string;
  children: ReactNode;
}

/**
 * For optional content, such as celebrations. If it fails to render, the user sees nothing of it.
 */
export const SilentErrorBoundary = ({module, children}: SilentErrorBoundaryProps) => (
  <ErrorBoundary autoRetry tags={{module}} fallback={null}>
    {children}
  </ErrorBoundary>
);
