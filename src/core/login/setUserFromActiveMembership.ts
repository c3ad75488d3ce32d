import {AuthenticationUtils_MeDocument} from '@/api/operations/session/Login.generated';
import {createGraphQLClient} from '@/core/graphql/client';
import {getRegion, type Region} from '@/core/region';

import {getRoleFromAccountRole} from './accountRole';
import {AccessRevokedError, NoMembershipsError} from './loginErrors';
import {type NewLogin, watchForNewLogin} from './prepareForLogin';
import type {AuthenticatedClient, UserRole} from './UserContext';
import type {useSetUser} from './useSetUser';

export interface SelectCoachParams {
  memberships: {coach: {id: string; name: string | null}}[];
  client: AuthenticatedClient;
  role: UserRole;
  newLogin: NewLogin;
}

/**
 * The last step of every kind of login. Signs in with the account's coach, or lets the user choose one of several. Until then,
 * the token stays in memory and the previous login stays valid, so a failed or cancelled login changes nothing. Returns the
 * account id.
 */
export async function setUserFromActiveMembership(
  token: string,
  setUser: ReturnType<typeof useSetUser>['setUser'],
  chooseCoach: (choice: SelectCoachParams) => void,
  region: Region = getRegion(),
) {
  const hasNewLogin = watchForNewLogin();
  const graphQLClient = createGraphQLClient(token);
  const {data} = await graphQLClient.query({query: AuthenticationUtils_MeDocument, context: {region}});
  const me = data?.me;
  if (!me) throw new Error('No me object returned after login');
  if (hasNewLogin()) return me.id;

  const allMemberships = me.memberships ?? [];
  const memberships = allMemberships.flatMap(({coach, isRevoked}) => (coach && !isRevoked ? [{coach}] : []));
  const [first, second] = memberships;
  if (allMemberships.length === 0) throw new NoMembershipsError('No coaches were found for this account');
  if (!first) throw new AccessRevokedError('Access revoked');
  if (!me.role) throw new Error('Unexpected login error (role)');

  const role = getRoleFromAccountRole(me.role);
  const newLogin = {accountId: me.id, region};
  const impersonatorAccountId = me.impersonatorAccountId ?? undefined;
  if (second) chooseCoach({memberships, client: {token, graphQLClient, impersonatorAccountId}, role, newLogin});
  else await setUser(token, first.coach.id, role, impersonatorAccountId, newLogin);
  return me.id;
}
