import type {ApolloClient} from '@apollo/client';

/** Asks again for what the open screens lack because its query has failed, also on those that lie below. */
export function refetchFailed(client: ApolloClient) {
  for (const query of client.getObservableQueries()) {
    const {error, loading} = query.getCurrentResult();
    if (error && !loading) query.refetch().catch(() => undefined);
  }
}
