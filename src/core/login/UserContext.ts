import type {ApolloClient} from '@apollo/client';
import {createContext, useContext, useMemo} from 'react';

export type UserRole = 'Client' | 'Coach';

export interface AuthenticatedClient {
  /** The token from the sign-in. Requests use `currentLogin.token`, which is refreshed. */
  token: string;
  graphQLClient: ApolloClient;
  /** The staff member who is signed in as the user. */
  impersonatorAccountId?: string;
}

export type LoginClient = 'UnAuthenticated' | AuthenticatedClient;

export interface LoginState {
  client: LoginClient;
  role: UserRole | null;
}

export interface UserContextValue extends LoginState {
  /** Call `useSetUser` instead, which also prepares the device and refreshes the token. */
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
