import {type ApolloClient, type ErrorLike, NetworkStatus} from '@apollo/client';

import {hasMissingFields} from '@/core/graphql/partialResponseLink';
import {RetryAlert} from '@/shared/errors';
import {WidgetHeader} from '@/shared/screen';
import {Skeleton} from '@/ui';

/** The result of `useQuery`. */
export interface WidgetQuery {
  data?: unknown;
  error?: ErrorLike;
  networkStatus: NetworkStatus;
  refetch: () => Promise<unknown>;
  client?: ApolloClient;
  observable?: {queryName?: string; variables?: object};
}

/** Whether a field is empty because of an error in a partial response. In a complete response, null means that there is no value. */
export const hasFieldFailed = ({client, observable}: Pick<WidgetQuery, 'client' | 'observable'>, field: unknown) =>
  (field === undefined || field === null) && Boolean(client && observable && hasMissingFields(client, observable));

/**
 * Whether data is missing because of an error. Widgets then show `FailedWidget`, not an empty state. `known` is the part of the data
 * that the widget displays.
 */
export const hasLoadFailed = (query: WidgetQuery, known: unknown) =>
  (known === undefined || known === null) &&
  (Boolean(query.error) ||
    (!query.data && query.networkStatus === NetworkStatus.refetch) ||
    hasFieldFailed(query, known));

/** For `select` of `QueryContent`: an empty list if the server returned null, undefined if loading the list failed. */
export const getLoadedList = <Item,>(query: WidgetQuery, list: readonly Item[] | null | undefined) =>
  query.data && !hasLoadFailed(query, list) ? (list ?? []) : undefined;

interface FailedWidgetProps {
  header: string;
  query: WidgetQuery;
}

/** Replaces a widget whose data failed to load. Offers "Try again", and shows a skeleton during the retry. */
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
