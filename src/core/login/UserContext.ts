import type {ApolloClient} from '@apollo/client';
import {createContext, useContext, useMemo} from 'react';

export type UserRole = 'Client' | 'Coach';

export interface AuthenticatedClient {
  /** As it was given at sign-in; requests carry the refreshed one. */
  token: string;
  graphQLClient: ApolloClient;
  /** The staff account that signed in on the user's behalf. */
  impersonatorAccountId?: string;
}

export type LoginClient = 'UnAuthenticated' | AuthenticatedClient;

export interface LoginState {
  client: LoginClient;
  role: UserRole | null;
}

export interface UserContextValue extends LoginState {
  /** Publishes a login and stores what the next start needs. Only `useSetUser` calls it. */
  setUser: (client: LoginClient, coachId: string | null, role: UserRole | null) => void;
}

export const UserContext = createContext<UserContextValue | null>(null);

export const isAuthenticatedClient = (client: LoginClient): client is AuthenticatedClient =>
  client !== 'UnAuthenticated';

export function useUserContext() {
  const context = useContext(UserContext);
  if (!context) throw new Error('useUser must be used within a UserContext');
  return context;
}

/** Who is signed in, and as what. */
export function useUser() {
  const {client, role} = useUserContext();
  return useMemo(() => {
    const isAuthenticated = isAuthenticatedClient(client);
    return {
      client,
      role,
      isAuthenticated,
      isCoach: isAuthenticated && role === 'Coach',
      isClient: isAuthenticated && role === 'Client',
      isImpersonated: isAuthenticated && Boolean(client.impersonatorAccountId),
    };
  }, [client, role]);
}
