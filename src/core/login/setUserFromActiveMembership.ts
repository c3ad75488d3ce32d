import {AuthenticationUtils_MeDocument} from '@/api/operations/session/Login.generated';
import {createGraphQLClient} from '@/core/graphql/client';
import {HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';

import {getRoleFromAccountRole} from './accountRole';
import {AccessRevokedError, NoMembershipsError} from './loginErrors';
import type {AuthenticatedClient, UserRole} from './UserContext';
import type {useSetUser} from './useSetUser';

/** What the coach selection needs to complete the login. */
export interface SelectCoachParams {
  memberships: {coach: {id: string; name: string | null}}[];
  client: AuthenticatedClient;
  role: UserRole;
}

interface SelectCoachNavigation {
  navigate: (route: 'SelectCoachRoute', params: SelectCoachParams) => void;
}

/**
 * The common end of every login: signs in with the account's coach, or lets the user choose among several.
 * Until then the token stays in memory, so that a login left half-way is gone at the next start.
 */
export async function setUserFromActiveMembership(
  token: string,
  setUser: ReturnType<typeof useSetUser>['setUser'],
  navigation: SelectCoachNavigation,
) {
  const graphQLClient = createGraphQLClient(token);
  const {data} = await graphQLClient.query({query: AuthenticationUtils_MeDocument});
  const me = data?.me;
  if (!me) throw new Error('No me object returned after login');
  crashReports.setUser({id: me.id});

  const all = me.memberships ?? [];
  const memberships = all.flatMap(({coach, isRevoked}) => (coach && !isRevoked ? [{coach}] : []));
  const [first, second] = memberships;
  if (all.length === 0) throw new NoMembershipsError('No coaches were found for this account');
  if (!first) throw new AccessRevokedError('Access revoked');
  if (!me.role) throw new Error('Unexpected login error (role)');

  keyValueStore.set(HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY, 'false');
  const role = getRoleFromAccountRole(me.role);
  if (second) navigation.navigate('SelectCoachRoute', {memberships, client: {token, graphQLClient}, role});
  else await setUser(token, first.coach.id, role, me.impersonatorAccountId ?? undefined);
}
