import {AuthenticationUtils_MeDocument} from '@/api/operations/session/Login.generated';
import {createGraphQLClient} from '@/core/graphql/client';
import {getRegion, type Region} from '@/core/region';

import {getRoleFromAccountRole} from './accountRole';
import {AccessRevokedError, NoMembershipsError} from './loginErrors';
import {type NewLogin, watchForNewLogin} from './prepareForLogin';
import type {AuthenticatedClient, UserRole} from './UserContext';
import type {useSetUser} from './useSetUser';

/** What the coach selection needs to complete the login. */
export interface SelectCoachParams {
  memberships: {coach: {id: string; name: string | null}}[];
  client: AuthenticatedClient;
  role: UserRole;
  newLogin: NewLogin;
}

/**
 * The common end of every login: signs in with the account's coach, or has the user choose among several. Until then the token
 * stays in memory, and whoever is signed in stays so: a login that fails or is left half-way has changed nothing. Gives the
 * account's id.
 */
export async function setUserFromActiveMembership(
  token: string,
  setUser: ReturnType<typeof useSetUser>['setUser'],
  chooseCoach: (choice: SelectCoachParams) => void,
  region: Region = getRegion(),
) {
  const isTooLate = watchForNewLogin();
  const graphQLClient = createGraphQLClient(token);
  const {data} = await graphQLClient.query({query: AuthenticationUtils_MeDocument, context: {region}});
  const me = data?.me;
  if (!me) throw new Error('No me object returned after login');
  if (isTooLate()) return me.id;

  const all = me.memberships ?? [];
  const memberships = all.flatMap(({coach, isRevoked}) => (coach && !isRevoked ? [{coach}] : []));
  const [first, second] = memberships;
  if (all.length === 0) throw new NoMembershipsError('No coaches were found for this account');
  if (!first) throw new AccessRevokedError('Access revoked');
  if (!me.role) throw new Error('Unexpected login error (role)');

  const role = getRoleFromAccountRole(me.role);
  const newLogin = {accountId: me.id, region};
  const impersonatorAccountId = me.impersonatorAccountId ?? undefined;
  if (second) chooseCoach({memberships, client: {token, graphQLClient, impersonatorAccountId}, role, newLogin});
  else await setUser(token, first.coach.id, role, impersonatorAccountId, newLogin);
  return me.id;
}
