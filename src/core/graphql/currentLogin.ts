import type {ApolloClient} from '@apollo/client';

/** Who is signed in: the token that requests carry, and the client that the screens ask. Both are null while nobody is. */
export const currentLogin: {token: string | null; graphQLClient: ApolloClient | null} = {
  token: null,
  graphQLClient: null,
};

const wereInForce = new WeakSet<ApolloClient>();

/** From now on nothing is sent, told or offered for the login that this one takes the place of. */
export function setLoginInForce(login: {token: string; graphQLClient: ApolloClient} | null) {
  currentLogin.token = login?.token ?? null;
  currentLogin.graphQLClient = login?.graphQLClient ?? null;
  if (login) wereInForce.add(login.graphQLClient);
}

/** Whether the login that `client` belongs to is over: its user has logged out or was refused, or another login has come. */
export const hasLoginEnded = (client: ApolloClient) => client !== currentLogin.graphQLClient && wereInForce.has(client);
