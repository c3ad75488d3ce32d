/*
 * Checks that a second `refetchShown` gets its answer while the first one, whose request has
 * thrown, is unfinished. `fetch` calls whatever `answer` holds at that moment, so the watched
 * query can go from 1 to 2 once the failure is replaced.
 */
import {gql} from '@apollo/client';
import {waitFor} from '@testing-library/react-native';

import {createGraphQLClient} from './client';
import {refetchShown} from './refetchShown';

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
  // Not awaited, because the next call has to start before this one settles.
  void refetchShown(client, [Goals]);
  await new Promise(resolve => setTimeout(resolve, 100));
  answer = () => Response.json([{data: {goals: 2}}]);
  void refetchShown(client, [Goals]);
  await waitFor(() => expect(goals()).toEqual({goals: 2}));
  subscription.unsubscribe();
});
