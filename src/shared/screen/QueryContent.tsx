import {type ErrorLike, NetworkStatus} from '@apollo/client';
import type {ReactNode} from 'react';

import {ErrorScreen, isNotFound, NotFoundScreen} from '@/shared/errors';

import {CenteredActivityIndicator} from './CenteredActivityIndicator';

interface QueryContentProps<Data, Content> {
  /** The result of `useQuery`. */
  query: {
    data?: Data;
    error?: ErrorLike;
    networkStatus: NetworkStatus;
    refetch: () => Promise<unknown>;
  };
  /** Returns the data that the content needs. */
  select: (data: Data) => Content | null | undefined;
  /** Displayed while loading. Make it as large as the content, so that nothing jumps. */
  skeleton?: ReactNode;
  /** Displayed if the server has no content. Use `<NotFoundScreen />` for items that can be deleted. */
  whenMissing?: ReactNode;
  /** Illustration of the error screen. */
  errorVariant?: 'meal';
  /** False in a tab, which has no previous screen. */
  showGoBackButton?: boolean;
  /** Tag for crash reports. */
  module: string;
  children: (content: NonNullable<Content>) => ReactNode;
}

/**
 * Shows a skeleton while a query loads, then its content, or an error screen with "Try again". Loaded content stays visible if a
 * refetch fails.
 */
export function QueryContent<Data, Content>({
  query: {data, error, networkStatus, refetch},
  select,
  skeleton = <CenteredActivityIndicator />,
  whenMissing,
  errorVariant,
  showGoBackButton,
  module,
  children,
}: QueryContentProps<Data, Content>) {
  const content = data && select(data);
  if (content !== undefined && content !== null) return children(content);
  // `loading` would also be true while loading the next page.
  if (networkStatus < NetworkStatus.ready) return skeleton;
  if (data && !error && whenMissing) return whenMissing;
  if (isNotFound(error)) return whenMissing ?? <NotFoundScreen />;
  return (
    <ErrorScreen
      variant={errorVariant}
      showGoBackButton={showGoBackButton}
      error={error}
      module={module}
      onPressRetry={() => void refetch().catch(() => undefined)}
    />
  );
}
