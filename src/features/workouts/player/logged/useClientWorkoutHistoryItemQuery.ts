import type {DefaultContext, WatchQueryFetchPolicy} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

import {
  ClientWorkoutHistoryItem_Document,
  type ClientWorkoutHistoryItem_Query,
} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useProfile} from '@/core/profile/useProfile';

/** When a logged workout began and ended. One without an end, or one that is gone, has no length. */
export function getInterval(answer: ClientWorkoutHistoryItem_Query | undefined) {
  const {startAt, endAt} = answer?.profile?.clientWorkoutHistoryItem ?? {};
  const start = startAt ? new Date(startAt) : new Date();
  return {start, end: endAt ? new Date(endAt) : new Date(start)};
}

interface HistoryItemOptions {
  fetchPolicy?: WatchQueryFetchPolicy;
  context?: DefaultContext;
}

/** A logged workout as the history lists it: its times, scores and comment. */
export function useClientWorkoutHistoryItemQuery(
  clientWorkoutId: string | undefined,
  options: HistoryItemOptions = {},
) {
  const {profileId} = useProfile();
  const query = useQuery(ClientWorkoutHistoryItem_Document, {
    variables: {profileId, clientWorkoutId: clientWorkoutId ?? ''},
    skip: !clientWorkoutId,
    ...options,
  });
  return {...query, getInterval};
}
