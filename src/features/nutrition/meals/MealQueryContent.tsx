import {type ErrorLike, NetworkStatus} from '@apollo/client';
import type {ReactNode} from 'react';

import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator} from '@/shared/screen';

interface MealQueryContentProps<Data, Content> {
  /** What `useQuery` returned. */
  query: {
    data?: Data;
    error?: ErrorLike;
    networkStatus: NetworkStatus;
    refetch: () => Promise<unknown>;
  };
  select: (data: Data) => Content | null | undefined;
  /** In place of the error, when the server has answered and there is no such meal. */
  whenMissing?: ReactNode;
  module: string;
  children: (content: NonNullable<Content>) => ReactNode;
}

/** `QueryContent` with the drawing for meals, and a word of its own for a meal that the client no longer has. */
export function MealQueryContent<Data, Content>({
  query: {data, error, networkStatus, refetch},
  select,
  whenMissing,
  module,
  children,
}: MealQueryContentProps<Data, Content>) {
  const content = data && select(data);
  if (content !== undefined && content !== null) return children(content);
  if (networkStatus < NetworkStatus.ready) return <CenteredActivityIndicator />;
  if (data && !error && whenMissing) return whenMissing;
  return (
    <ErrorScreen
      variant="meal"
      error={error}
      module={module}
      onPressRetry={() => void refetch().catch(() => undefined)}
    />
  );
}
