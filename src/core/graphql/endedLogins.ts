import type {ApolloClient} from '@apollo/client';

const ended = new WeakSet<ApolloClient>();

/** From now on nothing may be sent, told or offered for the login that `client` belongs to. */
export const endLoginOf = (client: ApolloClient) => void ended.add(client);

/** Whether the login that `client` belongs to is over: the user has logged out, or somebody else has signed in. */
export const isLoginOver = (client: ApolloClient) => ended.has(client);
