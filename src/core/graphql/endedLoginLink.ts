import {ApolloLink, Observable} from '@apollo/client';

import {isLoginOver} from './endedLogins';

/**
 * Sends nothing for a login that is over: the request would carry the next one's token. Stands behind whatever takes its time, so
 * that nothing slips through. The failure is none of the network's, and nobody's to tell: see `isLoginOver`.
 */
export const endedLoginLink = () =>
  new ApolloLink((operation, forward) =>
    isLoginOver(operation.client)
      ? new Observable(observer => observer.error(new Error('The login that this was for is over')))
      : forward(operation),
  );
