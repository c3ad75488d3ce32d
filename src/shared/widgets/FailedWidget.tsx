import {type ApolloClient, type ErrorLike, NetworkStatus} from '@apollo/client';

import {hasMissingFields} from '@/core/graphql/partialResponseLink';
import {RetryAlert} from '@/shared/errors';
import {WidgetHeader} from '@/shared/screen';
import {Skeleton} from '@/ui';

/** What `useQuery` returned. */
export interface WidgetQuery {
  data?: unknown;
  error?: ErrorLike;
  networkStatus: NetworkStatus;
  refetch: () => Promise<unknown>;
  client?: ApolloClient;
  observable?: {queryName?: string; variables?: object};
}

/**
 * Whether a part of an answer has failed by itself. What is null in a whole answer is none, also when the phone shows it without a
 * network.
 */
export const hasFieldFailed = ({client, observable}: Pick<WidgetQuery, 'client' | 'observable'>, part: unknown) =>
  (part === undefined || part === null) && Boolean(client && observable && hasMissingFields(client, observable));

/**
 * Whether something is unknown because its query has failed, so that nobody calls it empty or none: a widget shows `FailedWidget`
 * then, and no figure. `known` is the part of the answer that is drawn: that may have failed alone, also in the row of a list.
 */
export const hasLoadFailed = (query: WidgetQuery, known: unknown) =>
  (known === undefined || known === null) &&
  (Boolean(query.error) ||
    (!query.data && query.networkStatus === NetworkStatus.refetch) ||
    hasFieldFailed(query, known));

/** A list, for `select` of a `QueryContent`: what the server gives as null holds nothing, and what has failed is unknown. */
export const getLoadedList = <Item,>(query: WidgetQuery, list: readonly Item[] | null | undefined) =>
  query.data && !hasLoadFailed(query, list) ? (list ?? []) : undefined;

interface FailedWidgetProps {
  header: string;
  query: WidgetQuery;
}

/** Stands in a widget's place until its data comes: by a press, or by itself as soon as it may. */
export const FailedWidget = ({header, query: {error, networkStatus, refetch}}: FailedWidgetProps) => (
  <WidgetHeader mx="$16" header={header}>
    {error || networkStatus === NetworkStatus.ready ? (
      <RetryAlert onRetry={refetch} />
    ) : (
      <Skeleton height={ALERT_HEIGHT} borderRadius="$16" />
    )}
  </WidgetHeader>
);

const ALERT_HEIGHT = 56;
