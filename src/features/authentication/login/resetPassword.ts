import {type ApolloClient, CombinedGraphQLErrors, type TypedDocumentNode} from '@apollo/client';

import {VEXIA_REGIONS} from '@/core/region';

export const RESET_SUCCESS = 'forgot_password.reset_password_success';

const isRateLimitGraphQLError = (error: unknown) =>
  CombinedGraphQLErrors.is(error) && error.errors.some(({extensions}) => extensions?.code === 'RATE_LIMITED');

/**
 * Asks every region to mail a reset link, because only the server knows where an account lives. Gives the key of what to
 * tell the user: a region that failed may be the one that mattered.
 */
export async function resetPasswordInAllRegions(
  client: ApolloClient,
  mutation: TypedDocumentNode<unknown, {email: string}>,
  email: string,
) {
  const failures: unknown[] = [];
  for (const region of VEXIA_REGIONS) {
    // One after the other: the servers share the limit on tries.
    try {
      await client.mutate({mutation, variables: {email: email.trim()}, context: {region}});
    } catch (error) {
      failures.push(error);
    }
  }
  if (failures.length === 0) return RESET_SUCCESS;
  return failures.some(isRateLimitGraphQLError) ? 'common.too_many_requests' : 'forgot_password.reset_password_error';
}
