import {jwtDecode} from 'jwt-decode';

import {currentLogin} from '@/core/graphql/currentLogin';
import {TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {secureStore} from '@/platform/secureStore';

import type {UserRole} from './UserContext';

/** Sets the token of the current login and stores it for the next start. */
export async function updateToken(token: string) {
  currentLogin.token = token;
  await secureStore.set(TOKEN_STORAGE_KEY, token);
  const stored = await secureStore.get(TOKEN_STORAGE_KEY);
  const isStillCurrent = currentLogin.token === token;
  if (stored !== token && isStillCurrent) {
    crashReports.captureException(new Error('Failed to save JWT token in storage correctly'), {
      tags: {module: 'authentication'},
    });
  }
}

/** Throws if there is no token, or if it has expired. */
export function validateStoredTokenAndRole(
  token: string | null,
  storedRole: string | null,
): {token: string; role: UserRole} {
  if (!token) throw new Error('NoToken');
  const {exp} = jwtDecode(token);
  if (exp !== undefined && exp * 1000 < Date.now()) throw new Error('InvalidToken');
  return {token, role: storedRole?.toLowerCase() === 'coach' ? 'Coach' : 'Client'};
}
