/*
 * Tests the check of a stored token at app start, and the storing of a new one. The clock is fixed
 * for the first, since expiry depends on the current time.
 */
import {currentLogin} from '@/core/graphql/currentLogin';
import {crashReports} from '@/platform/crashReports';
import {secureStore} from '@/platform/secureStore';

import {updateToken, validateStoredTokenAndRole} from './token';

const NOW = new Date('2026-05-01T12:00:00Z').getTime();
/**
 * `jwtDecode` reads only the middle part and checks no signature, so the other two can be
 * anything.
 */
const createToken = (payload: object) => `x.${btoa(JSON.stringify(payload))}.x`;

describe('validateStoredTokenAndRole', () => {
  beforeEach(() => jest.useFakeTimers({now: NOW}));
  afterEach(() => jest.useRealTimers());

  // Case doesn't matter for 'coach'. Unknown and missing roles become 'Client', the role with
  // fewer rights.
  it.each([
    ['Coach', 'Coach'],
    ['coach', 'Coach'],
    ['Client', 'Client'],
    ['Owner', 'Client'],
    [null, 'Client'],
  ])('reads the stored role %s as %s', (stored, role) => {
    const token = createToken({});
    expect(validateStoredTokenAndRole(token, stored)).toEqual({token, role});
  });

  it('rejects a missing, an expired and a malformed token', () => {
    expect(() => validateStoredTokenAndRole('', null)).toThrow('NoToken');
    // `exp` is in seconds, `NOW` in milliseconds. One second before now has expired, but exactly
    // now is still accepted, because the check uses `<`.
    expect(() => validateStoredTokenAndRole(createToken({exp: NOW / 1000 - 1}), null)).toThrow('InvalidToken');
    expect(() => validateStoredTokenAndRole(createToken({exp: NOW / 1000}), null)).not.toThrow();
    expect(() => validateStoredTokenAndRole('nonsense', null)).toThrow();
  });
});

describe('updateToken', () => {
  it('reports a token that wasn’t stored, unless the user has logged out meanwhile', async () => {
    const report = jest.spyOn(crashReports, 'captureException');
    // Reading the token back gives null, as if storing it had failed.
    jest.spyOn(secureStore, 'get').mockResolvedValue(null);
    await updateToken('a');
    expect(report).toHaveBeenCalledTimes(1);

    const storing = updateToken('b');
    // `updateToken` has already set 'b' and is waiting for the store, so this acts as a logout in
    // between. The mismatch is then expected, and the count stays at 1.
    currentLogin.token = null;
    await storing;
    expect(report).toHaveBeenCalledTimes(1);
  });
});
