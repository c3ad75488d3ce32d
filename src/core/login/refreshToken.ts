/*
 * Exchanges a token for a new one with a GraphQL mutation. GraphQL errors and a response without a
 * token become a `RefreshTokenError`, while other failures, such as a lost connection, are passed
 * on unchanged.
 */
import {type ApolloClient, CombinedGraphQLErrors} from '@apollo/client';

import {RefreshTokenDocument} from '@/api/operations/session/Login.generated';

/**
 * The numbers end up in the tags of crash reports, so reordering the members changes their meaning
 * there.
 */
enum RefreshTokenErrorType {
  UserError,
  NoData,
}

export class RefreshTokenError extends Error {
  constructor(
    readonly errorType: RefreshTokenErrorType,
    message?: string,
  ) {
    super(message);
  }
}

export async function refreshToken(token: string, graphQLClient: ApolloClient): Promise<string> {
  const {data} = await graphQLClient
    .mutate({mutation: RefreshTokenDocument, variables: {token}, fetchPolicy: 'no-cache'})
    .catch((error: unknown) => {
      if (!CombinedGraphQLErrors.is(error)) throw error;
      throw new RefreshTokenError(RefreshTokenErrorType.UserError, error.errors.map(({message}) => message).join('\n'));
    });
  const refreshed = data?.tokenRefresh?.token;
  if (!refreshed) throw new RefreshTokenError(RefreshTokenErrorType.NoData);
  return refreshed;
}
