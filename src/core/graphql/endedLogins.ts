import type {ApolloClient} from '@apollo/client';

import {loginInForce} from './tokenHolder';

const ended = new WeakSet<ApolloClient>();

/** From now on nothing is sent, told or offered for the login that this one takes the place of. */
export function setLoginInForce(client: ApolloClient | null) {
  const {graphQLClient: last} = loginInForce;
  if (last && last !== client) ended.add(last);
  loginInForce.graphQLClient = client;
}

/** Whether the login that `client` belongs to is over: its user has logged out or was refused, or another login has come. */
export const isLoginOver = (client: ApolloClient) => ended.has(client);
