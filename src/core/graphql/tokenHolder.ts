import type {ApolloClient} from '@apollo/client';

/** The login token in memory: every request takes it from here before it asks the secure store. */
export const tokenWrapper: {token: string | null} = {token: null};

/** Whether somebody is signed in, for code outside the component tree. */
export const isAuthenticatedRef = {contents: false};

/** Tells an answer to the login in force from a late one to a login that has ended. */
export const loginInForce: {graphQLClient: ApolloClient | null} = {graphQLClient: null};
