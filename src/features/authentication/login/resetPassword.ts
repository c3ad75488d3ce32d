import {type ApolloClient, CombinedGraphQLErrors, type TypedDocumentNode} from '@apollo/client';

import {VEXIA_REGIONS} from '@/core/region';

export const RESET_SUCCESS = 'forgot_password.reset_password_success';

const isRateLimitGraphQLError = (error: unknown) =>
  CombinedGraphQLErrors.is(error) && error.errors.some(({extensions}) => extensions?.code === 'RATE_LIMITED');

/**
 * The app doesn't know the account's region, so it requests the email in all of them. Returns a translation key. Any
 * failure counts, because it may have been the account's region.
 */
export async function resetPasswordInAllRegions(
  client: ApolloClient,
  mutation: TypedDocumentNode<unknown, {email: string}>,
  email: string,
) {
  const failures: unknown[] = [];
  for (const region of VEXIA_REGIONS) {
    // One at a time: the regions share a rate limit.
    try {
      await client.mutate({mutation, variables: {email: email.trim()}, context: {region}});
    } catch (error) {
      failures.push(error);
    }
  }
  if (failures.length === 0) return RESET_SUCCESS;
  return failures.some(isRateLimitGraphQLError) ? 'common.too_many_requests' : 'forgot_password.reset_password_error';
}
