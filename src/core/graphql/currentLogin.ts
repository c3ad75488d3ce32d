import type {ApolloClient} from '@apollo/client';

/** The token and the GraphQL client of the signed-in user. Both are null when signed out. */
export const currentLogin: {token: string | null; graphQLClient: ApolloClient | null} = {
  token: null,
  graphQLClient: null,
};

const clientsOfAllLogins = new WeakSet<ApolloClient>();

export function setCurrentLogin(login: {token: string; graphQLClient: ApolloClient} | null) {
  currentLogin.token = login?.token ?? null;
  currentLogin.graphQLClient = login?.graphQLClient ?? null;
  if (login) clientsOfAllLogins.add(login.graphQLClient);
}

/**
 * Whether the user of this client has logged out, or another login has replaced it. Nothing more is sent, retried or reported
 * for such a client.
 */
export const hasLoginEnded = (client: ApolloClient) =>
  client !== currentLogin.graphQLClient && clientsOfAllLogins.has(client);
