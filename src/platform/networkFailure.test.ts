/*
 * Checks which errors count as a broken network. Engines throw a `TypeError` both for a failed
 * request and for a mistake in the code, so the message has to tell them apart. The first table
 * must be recognised, the other two must not.
 */
import {ServerError} from '@apollo/client/errors';
import {FetchError} from 'expo/src/winter/fetch/FetchErrors';

import {isNetworkFailure} from './networkFailure';

/**
 * Runs real faulty code, so that the message comes from the engine and not from the test. Throws
 * if nothing fails, or a case could pass without testing anything.
 */
const thrownBy = async (run: () => unknown): Promise<unknown> => {
  try {
    await run();
  } catch (error) {
    return error;
  }
  throw new Error('Nothing was thrown');
};
const aborted = new DOMException('Aborted', 'AbortError');
const response = new Response('', {status: 502});

// The wrapped case has its `TypeError` two causes deep, so it passes only if the search follows
// `cause` repeatedly.
it.each<[string, unknown]>([
  ['React Native’s', new TypeError('Network request failed')],
  ['a browser’s', new TypeError('Failed to fetch')],
  ['another browser’s', new TypeError('NetworkError when attempting to fetch resource.')],
  ['a third browser’s', new TypeError('A server with the specified hostname could not be found.')],
  ['the time limit’s', new TypeError('The server did not answer in time', {cause: aborted})],
  ['Expo’s', FetchError.createFromError(new Error('unexpected end of stream'))],
  ['a wrapped one', new Error('The login failed', {cause: new Error('', {cause: new TypeError('Load failed')})})],
])('takes %s error for a broken network', (_, error) => expect(isNetworkFailure(error)).toBe(true));

// Neither the abort itself nor an abort as the cause may count. The 502 did arrive, so the network
// worked.
it.each<[string, unknown]>([
  ['what the app has given up', aborted],
  ['what it has given up with Expo’s fetch', new FetchError('The operation was aborted.', {cause: aborted})],
  ['an answer that says no', new ServerError('Bad gateway', {response, bodyText: ''})],
  ['nothing', undefined],
])('takes %s for none', (_, error) => expect(isNetworkFailure(error)).toBe(false));

it.each<[string, () => unknown]>([
  ['a missing value', () => (undefined as unknown as {name: string}).name],
  ['a missing function', () => (({}) as {run: () => void}).run()],
  ['a missing list', () => [...(1 as unknown as number[])]],
])('takes a mistake in the code for none: %s', async (_, run) =>
  expect(isNetworkFailure(await thrownBy(run))).toBe(false),
);
