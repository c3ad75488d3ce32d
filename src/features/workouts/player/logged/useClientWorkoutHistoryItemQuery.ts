/*
 * Loads one logged workout of the current profile and derives its time interval. The query is
 * skipped until there is an id, and callers apply the returned getInterval to the data themselves.
 */
import type {DefaultContext, WatchQueryFetchPolicy} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

import {
  ClientWorkoutHistoryItem_Document,
  type ClientWorkoutHistoryItem_Query,
} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useProfile} from '@/core/profile/useProfile';

/** Without an end, or if the workout was deleted, the interval is empty. */
export function getInterval(data: ClientWorkoutHistoryItem_Query | undefined) {
  const {startAt, endAt} = data?.profile?.clientWorkoutHistoryItem ?? {};
  const start = startAt ? new Date(startAt) : new Date();
  // The end is a copy, so changing one date doesn't move the other.
  return {start, end: endAt ? new Date(endAt) : new Date(start)};
}

interface HistoryItemOptions {
  fetchPolicy?: WatchQueryFetchPolicy;
  context?: DefaultContext;
}

export function useClientWorkoutHistoryItemQuery(
  clientWorkoutId: string | undefined,
  options: HistoryItemOptions = {},
) {
  const {profileId} = useProfile();
  // The options are spread last, so a caller's fetch policy takes effect.
  const query = useQuery(ClientWorkoutHistoryItem_Document, {
    variables: {profileId, clientWorkoutId: clientWorkoutId ?? ''},
    skip: !clientWorkoutId,
    ...options,
  });
  return {...query, getInterval};
}
