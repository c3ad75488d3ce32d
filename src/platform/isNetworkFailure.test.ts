/*
 * Pins down which errors count as network failures, with one table for those that do and two for
 * those that don't. Browsers report a lost connection as a `TypeError`, the class that programming
 * mistakes also throw, so the message has to tell them apart.
 */
import {ServerError} from '@apollo/client/errors';
import {FetchError} from 'expo/src/winter/fetch/FetchErrors';

import {isNetworkFailure} from './isNetworkFailure';

/**
 * Awaiting the result catches both a direct throw and a rejected promise.
 */
const catchError = async (run: () => unknown): Promise<unknown> => {
  try {
    await run();
  } catch (error) {
    return error;
  }
  // Stands outside the `try`, so a function that doesn't throw fails the test instead of having
  // this error returned as its result.
  throw new Error('Nothing was thrown');
};
/**
 * Used alone and as a cause: by itself it doesn't count, but a `TypeError` around it does, because
 * the outer error is checked first.
 */
const aborted = new DOMException('Aborted', 'AbortError');
const response = new Response('', {status: 502});

it.each<[string, unknown]>([
  ['React Native’s network error', new TypeError('Network request failed')],
  ['Chrome’s network error', new TypeError('Failed to fetch')],
  ['Firefox’s network error', new TypeError('NetworkError when attempting to fetch resource.')],
  ['Safari’s network error', new TypeError('A server with the specified hostname could not be found.')],
  ['a timeout', new TypeError('The server did not respond in time', {cause: aborted})],
  ['Expo’s network error', FetchError.createFromError(new Error('unexpected end of stream'))],
  [
    'a wrapped network error',
    new Error('The login failed', {cause: new Error('', {cause: new TypeError('Load failed')})}),
  ],
])('is true for %s', (_, error) => expect(isNetworkFailure(error)).toBe(true));

it.each<[string, unknown]>([
  ['a request that the app aborted', aborted],
  ['a request that the app aborted with Expo’s fetch', new FetchError('The operation was aborted.', {cause: aborted})],
  ['an error response from the server', new ServerError('Bad gateway', {response, bodyText: ''})],
  ['undefined', undefined],
])('is false for %s', (_, error) => expect(isNetworkFailure(error)).toBe(false));

// These are functions, not ready-made errors, so that the messages come from the JavaScript engine
// that runs the test.
it.each<[string, () => unknown]>([
  ['reading a property of undefined', () => (undefined as unknown as {name: string}).name],
  ['calling an undefined function', () => (({}) as {run: () => void}).run()],
  ['iterating over a number', () => [...(1 as unknown as number[])]],
])('is false for a programming error: %s', async (_, run) =>
  expect(isNetworkFailure(await catchError(run))).toBe(false),
);
