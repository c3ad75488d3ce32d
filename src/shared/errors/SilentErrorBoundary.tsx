import type {ReactNode} from 'react';

import {ErrorBoundary} from './ErrorBoundary';

interface QuietBoundaryProps {
  /** Names the place in the code for the report. */
  module: string;
  children: ReactNode;
}

/**
 * For what stands beside the screens and opens by itself, such as a celebration: when it breaks it is missing, without a word,
 * and the screens stay.
 */
export const SilentErrorBoundary = ({module, children}: QuietBoundaryProps) => (
  <ErrorBoundary autoRetry tags={{module}} fallback={null}>
    {children}
  </ErrorBoundary>
);
