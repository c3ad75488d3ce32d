/*
 * Checks how refetches treat a watched query when the network fails. Each test replaces `fetch`
 * with a function that calls the current `answer`, so reassigning that variable changes what the
 * next request gets. A subscribed `watchQuery` plays the open screen. Its data starts at 1, must
 * survive a failed refetch, and ends at a new number that proves the query was loaded again.
 */
import {gql} from '@apollo/client';
import {waitFor} from '@testing-library/react-native';

import {TimeoutError} from '@/core/withTimeout';

import {createGraphQLClient} from './client';
import {refetchActive, refetchAll, refetchFailed} from './refetchActive';

const Goals = gql`
  query Goals {
    goals
  }
`;

it('refetches immediately, even while an earlier request is waiting for a retry', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'info').mockImplementation();
  let answer = () => Response.json([{data: {goals: 1}}]);
  globalThis.fetch = async () => answer();
  const client = createGraphQLClient();
  const query = client.watchQuery({query: Goals});
  const subscription = query.subscribe({});
  const goals = () => query.getCurrentResult().data;
  await waitFor(() => expect(goals()).toEqual({goals: 1}));

  answer = () => {
    throw new TypeError('Network request failed');
  };
  void refetchActive(client, [Goals]);
  // Gives the first refetch time to fail and start waiting for its retry, so that the second one
  // begins while the first is unfinished.
  await new Promise(resolve => setTimeout(resolve, 100));
  answer = () => Response.json([{data: {goals: 2}}]);
  void refetchActive(client, [Goals]);
  await waitFor(() => expect(goals()).toEqual({goals: 2}));
  subscription.unsubscribe();
});

it.each([
  [
    'times out',
    () => {
      throw new TimeoutError({});
    },
  ],
  ['contains an error', () => Response.json([{data: null, errors: [{message: 'Broken'}]}])],
])(
  'refetchAll keeps the data of a query if the response %s, even while a one-off query requests the same, and refetchFailed retries it',
  async (_, fail) => {
    jest.spyOn(console, 'warn').mockImplementation();
    let answer = () => Response.json([{data: {goals: 1}}]);
    const fetched = jest.fn<Promise<Response>, Parameters<typeof fetch>>(async () => answer());
    globalThis.fetch = fetched;
    const client = createGraphQLClient();
    const query = client.watchQuery({query: Goals});
    const subscription = query.subscribe({});
    await waitFor(() => expect(query.getCurrentResult()).toMatchObject({data: {goals: 1}, loading: false}));

    answer = fail;
    // The catch turns a rejection into a result without data, so both failures can be checked the
    // same way below.
    const oneOffQuery = client.query({query: Goals}).catch(() => ({data: undefined}));
    void refetchAll(client);
    await waitFor(() => expect(query.getCurrentResult().error).toBeDefined());
    expect(query.getCurrentResult().data).toEqual({goals: 1});
    // The one-off query must not get cached data.
    expect((await oneOffQuery).data).toBeFalsy();
    // One request for the first load, and one that the one-off query and `refetchAll` share. A
    // third would mean that they didn't share it, or that the failed request was repeated.
    expect(fetched.mock.calls.filter(([url]) => String(url).endsWith('Goals'))).toHaveLength(2);

    // Apollo drops the error when the cached data changes, but the query is still stale.
    client.writeQuery({query: Goals, data: {goals: 2}});
    await waitFor(() => expect(query.getCurrentResult().error).toBeUndefined());
    answer = () => Response.json([{data: {goals: 3}}]);
    // With the error gone, `refetchFailed` can find the query only through `hasFailed`.
    void refetchFailed(client);
    await waitFor(() => expect(query.getCurrentResult().data).toEqual({goals: 3}));
    subscription.unsubscribe();
  },
);
