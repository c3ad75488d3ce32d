/*
 * Runs the real hook against an Apollo client whose link answers each query with a made-up
 * profile, and counts the requests to the store. The store and the coach's features are mocked.
 * The dismissed flag goes through `keyValueStore`, so it lasts from one `trigger` to the next
 * within a test and is removed before each test.
 */
import {ApolloLink} from '@apollo/client';
import {ApolloProvider} from '@apollo/client/react';
import {renderHook} from '@testing-library/react-native';
import {of} from 'rxjs';

import {createGraphQLClient} from '@/core/graphql/client';
import {keyValueStore} from '@/platform/keyValueStore';
import {storeReview} from '@/platform/storeReview';

import {useAppReview} from './useAppReview';

jest.mock('@/platform/storeReview', () => ({
  storeReview: {isAvailable: jest.fn(), hasAction: jest.fn(), request: jest.fn()},
}));
/**
 * Jest lets a hoisted mock factory refer to this variable because its name starts with `mock`. It
 * is read when the hook renders, so set it before calling `trigger`.
 */
let mockIsEnabled = true;
jest.mock('@/core/profile/useProfile', () => ({useCoachFeatures: () => ({appReview: mockIsEnabled})}));

interface Client {
  nps?: number | null;
  workouts?: number;
  activities?: number;
}

async function trigger({nps = null, workouts = 0, activities = 0}: Client) {
  const profile = {
    id: '1',
    surveyResponse: nps === null ? null : {id: '2', response: {nps}},
    clientWorkoutStats: {numberOfCompletedWorkouts: workouts},
    trackingActivityHistory: Array.from({length: activities}, (_, id) => ({id: `activity${id}`})),
  };
  const link = new ApolloLink(() => of({data: {me: {id: '0', profile}}}));
  const client = createGraphQLClient();
  client.setLink(link);
  const {result} = renderHook(useAppReview, {
    wrapper: ({children}) => <ApolloProvider client={client}>{children}</ApolloProvider>,
  });
  await result.current.triggerAppReview();
}

beforeEach(() => {
  jest.clearAllMocks();
  mockIsEnabled = true;
  keyValueStore.remove('appReviewDismissed');
  // With `isAvailable` false, a request is only made because `hasAction` is asked as well.
  jest.mocked(storeReview.isAvailable).mockResolvedValue(false);
  jest.mocked(storeReview.hasAction).mockResolvedValue(true);
});

// 5 + 0 and 3 + 2 both reach the minimum of 5, while 4 doesn't. A score of 8 rules out the request
// despite 9 workouts.
it.each<[string, Client, number]>([
  ['dissatisfied', {nps: 8, workouts: 9}, 0],
  ['satisfied', {nps: 9, workouts: 5}, 1],
  ['no survey response, but active', {workouts: 3, activities: 2}, 1],
  ['new', {workouts: 4}, 0],
])('asks for a review only if the client is active and not dissatisfied: %s', async (_name, client, requests) => {
  await trigger(client);
  expect(storeReview.request).toHaveBeenCalledTimes(requests);
});

it('asks only once per phone, and never if the coach has disabled it', async () => {
  mockIsEnabled = false;
  await trigger({workouts: 5});
  expect(storeReview.isAvailable).not.toHaveBeenCalled();
  mockIsEnabled = true;
  await trigger({workouts: 5});
  await trigger({workouts: 6});
  // The disabled call stored nothing, so the second call asks and the third finds the flag.
  expect(storeReview.request).toHaveBeenCalledTimes(1);
});

it('asks again later if the request failed', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(storeReview.request).mockRejectedValueOnce(new Error('No store'));
  await trigger({workouts: 5});
  // The rejection skips the line that stores the flag.
  expect(keyValueStore.get('appReviewDismissed')).toBeNull();
});
