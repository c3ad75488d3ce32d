import {gql} from '@apollo/client';
import {waitFor} from '@testing-library/react-native';

import {TimeoutError} from '@/core/withTimeout';

import {createGraphQLClient} from './client';
import {refetchActive, refetchAll} from './refetchActive';

const Goals = gql`
  query Goals {
    goals
  }
`;

it('asks at once after a write, though an earlier request still waits for its repetition', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'info').mockImplementation();
  let answer = () => Response.json([{data: {goals: 1}}]);
  globalThis.fetch = async () => answer();
  const client = createGraphQLClient();
  const shown = client.watchQuery({query: Goals});
  const subscription = shown.subscribe({});
  const goals = () => shown.getCurrentResult().data;
  await waitFor(() => expect(goals()).toEqual({goals: 1}));

  answer = () => {
    throw new TypeError('Network request failed');
  };
  void refetchActive(client, [Goals]);
  await new Promise(resolve => setTimeout(resolve, 100));
  answer = () => Response.json([{data: {goals: 2}}]);
  void refetchActive(client, [Goals]);
  await waitFor(() => expect(goals()).toEqual({goals: 2}));
  subscription.unsubscribe();
});

it.each([
  [
    'is lost',
    () => {
      throw new TimeoutError({});
    },
  ],
  ['is a refusal', () => Response.json([{data: null, errors: [{message: 'Broken'}]}])],
])('keeps what is shown when the answer %s, also to a request that somebody else has begun', async (_, fail) => {
  jest.spyOn(console, 'warn').mockImplementation();
  let answer = () => Response.json([{data: {goals: 1}}]);
  const fetched = jest.fn<Promise<Response>, Parameters<typeof fetch>>(async () => answer());
  globalThis.fetch = fetched;
  const client = createGraphQLClient();
  const shown = client.watchQuery({query: Goals});
  const subscription = shown.subscribe({});
  await waitFor(() => expect(shown.getCurrentResult()).toMatchObject({data: {goals: 1}, loading: false}));

  answer = fail;
  const asked = client.query({query: Goals}).catch(() => ({data: undefined}));
  void refetchAll(client);
  await waitFor(() => expect(shown.getCurrentResult().error).toBeDefined());
  expect(shown.getCurrentResult().data).toEqual({goals: 1});
  // Who wants to know how things stand learns that nobody knows.
  expect((await asked).data).toBeFalsy();
  expect(fetched.mock.calls.filter(([url]) => String(url).endsWith('Goals'))).toHaveLength(2);
  subscription.unsubscribe();
});
