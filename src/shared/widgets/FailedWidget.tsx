import {type ErrorLike, NetworkStatus} from '@apollo/client';

import {RetryAlert} from '@/shared/errors';
import {WidgetHeader} from '@/shared/screen';
import {Skeleton} from '@/ui';

/** What `useQuery` returned. */
export interface WidgetQuery {
  data?: unknown;
  error?: ErrorLike;
  networkStatus: NetworkStatus;
  refetch: () => Promise<unknown>;
}

/**
 * Whether a widget knows nothing because its query has failed: then it shows `FailedWidget`, and no figure. `known` is the part
 * of the answer that it draws: that may have failed alone.
 */
export const isMissing = ({error, networkStatus}: WidgetQuery, known: unknown) =>
  (known === undefined || known === null) && (Boolean(error) || networkStatus === NetworkStatus.refetch);

interface FailedWidgetProps {
  header: string;
  query: WidgetQuery;
}

/** Stands in a widget's place until its data comes: by a press, or by itself as soon as it may. */
export const FailedWidget = ({header, query: {error, refetch}}: FailedWidgetProps) => (
  <WidgetHeader mx="$16" header={header}>
    {error ? <RetryAlert onRetry={refetch} /> : <Skeleton height={ALERT_HEIGHT} borderRadius="$16" />}
  </WidgetHeader>
);

const ALERT_HEIGHT = 56;
