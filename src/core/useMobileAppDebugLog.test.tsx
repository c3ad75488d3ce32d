/*
 * Fills the key-value store with ordinary values, secrets and records of two accounts, then asks
 * the hook for three logs. The replaced `fetch` collects what would be sent, so the test can
 * compare the messages and the exact set of keys that got through.
 */
import {act, renderHook} from '@testing-library/react-native';

import {keyValueStore} from '@/platform/keyValueStore';

import {LoginProvider} from './login/LoginProvider';
import {useMobileAppDebugLog} from './useMobileAppDebugLog';

interface Log {
  message: string;
  data: {asyncStorage?: object};
}

const logs: Log[] = [];
// The body is an array of operations, and the answer is an array too, with one result.
globalThis.fetch = async (_url, options) => {
  const batch = JSON.parse(String(options?.body)) as {variables: {input: Log}}[];
  logs.push(...batch.map(({variables}) => variables.input));
  return new Response(JSON.stringify([{data: {mobileAppDebugLogCreate: {__typename: 'Payload', success: true}}}]));
};

it('sends the key-value store without secrets to support, once a day', async () => {
  keyValueStore.set('region', 'US');
  keyValueStore.set('ACTIVE_CLIENT_WORKOUT', 'session');
  keyValueStore.set('session-0', '[{"finished":true}]');
  for (const key of ['vexia_auth_token_key', 'vexia_push_token_key', 'MEDIA_CACHE_KEY'])
    keyValueStore.set(key, 'secret');
  // The parts are prefix, account id, profile id, record name and record id. The record id is
  // empty here, hence the colon at the end.
  const workoutKey = 'OWN:me:profile:ACTIVE_CLIENT_WORKOUT:';
  const workout = JSON.stringify({keptUntil: Date.now() + 1e6, value: {}});
  // `isSecretKey` compares records with this account, so without it the user's own workout would
  // be left out too.
  keyValueStore.set('vexia_account_id', 'me');
  keyValueStore.set(workoutKey, workout);
  // This draft and the next record must be missing from the log: one isn't a workout, the other
  // belongs to another account.
  keyValueStore.set('OWN:me:profile:COACH_FORM:check-in', workout);
  keyValueStore.set('OWN:another:profile:ACTIVE_CLIENT_WORKOUT:', workout);
  keyValueStore.set('lastTimeAppDebugLog', '2026-01-01T12:00:00.000Z');
  const {result} = renderHook(() => useMobileAppDebugLog(), {wrapper: LoginProvider});

  await act(() => result.current.createDebugLog('Contact support'));
  await act(() => result.current.createDebugLog('Contact support'));
  // Has its own data, which is sent in place of the store, and isn't subject to the daily limit.
  await act(() => result.current.createDebugLog('Coach form submit error', {step: 'submit'}));

  expect(logs.map(({message}) => message)).toEqual(['Contact support', 'Coach form submit error']);
  expect(logs[0]?.data.asyncStorage).toEqual({
    region: 'US',
    ACTIVE_CLIENT_WORKOUT: 'session',
    vexia_account_id: 'me',
    [workoutKey]: workout,
    'session-0': '[{"finished":true}]',
    lastTimeAppDebugLog: expect.any(String),
  });
  expect(logs[1]?.data).toEqual({step: 'submit'});
});
