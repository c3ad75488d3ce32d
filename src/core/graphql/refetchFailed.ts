import type {ApolloClient} from '@apollo/client';

import {hasGaps} from './halfAnswerLink';
import {askAgain} from './refetchShown';

/** Asks again for what the open screens lack because its query, or one row of it, has failed, also on those that lie below. */
export function refetchFailed(client: ApolloClient) {
  for (const query of client.getObservableQueries()) {
    const {error, loading} = query.getCurrentResult();
    if (!loading && (error || hasGaps(client, query))) askAgain(query).catch(() => undefined);
  }
}
