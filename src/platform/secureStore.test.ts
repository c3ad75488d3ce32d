/*
 * Checks how often a failing read is repeated, by making the first reads of a stored value reject.
 */
import * as expoSecureStore from 'expo-secure-store';

import {secureStore} from './secureStore';

// There are three attempts, so two failures leave one to succeed and three use them up.
it.each([
  ['returns the value if the keystore fails for a moment', 2, 'token'],
  ['rejects if the keystore keeps failing', 3, 'Could not decrypt'],
])('%s', async (_, failures, outcome) => {
  await secureStore.set('key', 'token');
  const read = jest.spyOn(expoSecureStore, 'getItemAsync');
  for (let i = 0; i < failures; i++) read.mockRejectedValueOnce(new Error('Could not decrypt'));
  expect(await secureStore.get('key').catch((error: Error) => error.message)).toBe(outcome);
});
