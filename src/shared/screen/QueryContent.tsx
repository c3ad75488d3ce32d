import {type ErrorLike, NetworkStatus} from '@apollo/client';
import type {ReactNode} from 'react';

import {ErrorScreen, isNotFound, NotFoundScreen} from '@/shared/errors';

import {CenteredActivityIndicator} from './CenteredActivityIndicator';

interface QueryContentProps<Data, Content> {
  /** What `useQuery` returned. */
  query: {
    data?: Data;
    error?: ErrorLike;
    networkStatus: NetworkStatus;
    refetch: () => Promise<unknown>;
  };
  /** The part of the answer without which there is nothing to show. */
  select: (data: Data) => Content | null | undefined;
  /** Stands for the content while it is awaited, in its final size: nothing jumps when it comes. */
  skeleton?: ReactNode;
  /** In place of the error, when the server has answered and there is nothing: `<NotFoundScreen />` for what can be deleted. */
  whenMissing?: ReactNode;
  /** The error's drawing. */
  errorVariant?: 'meal';
  /** False in a tab, which has nothing behind it. */
  showGoBackButton?: boolean;
  /** The place in the code, for the report of a failure. */
  module: string;
  children: (content: NonNullable<Content>) => ReactNode;
}

/**
 * What a screen shows of a query: its content as soon as there is any, and for as long; a skeleton while the first answer is
 * awaited; an error with a way to try again when there is nothing else. What was loaded stays, whatever a later request says.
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
  // Not by `loading`: that is true for later pages and refreshes too.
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
