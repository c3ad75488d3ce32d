/*
 * Determines the weight that a new goal starts from. If neither source gives a result and nothing
 * is loading, the weight stays undefined and the caller can show the error.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';

import {hasLoadFailed} from '@/shared/widgets';

import {useWeightGoal} from '../useWeightGoal';
import {getWeight, getWeightLogs, type WeightLog, WeightLogsQuery} from '../weightLogs';

/**
 * Dates are compared as strings. A log without a date is never picked, and of two equal dates the
 * first in the list stays.
 */
const getNewest = (weightLogs: readonly WeightLog[]) =>
  weightLogs.reduce<WeightLog | undefined>(
    (newest, log) => ((log.measuredAt ?? '') > (newest?.measuredAt ?? '') ? log : newest),
    undefined,
  );

/** In kilograms, from the weight goal or else the latest weight log. */
export function useCurrentWeight() {
  const {weightGoalLoading, weightGoalInProgress} = useWeightGoal();
  const query = useQuery(WeightLogsQuery);
  const {data, networkStatus, error, refetch} = query;
  // A failed load must not look like an empty list, which would be reported as 0.
  const weightLogs = hasLoadFailed(query, data?.me?.profile?.metricHistory) ? undefined : getWeightLogs(data);
  const newest = weightLogs && getNewest(weightLogs);
  const weight = weightGoalInProgress.weightGoal?.currentWeight || (newest && getWeight(newest));
  // A weight from the goal is enough, so the logs aren't waited for then.
  const isLoading = weightGoalLoading || (!weight && !weightLogs && networkStatus < NetworkStatus.ready);
  return {
    isLoading,
    /** 0 if the client has never logged a weight, undefined until loaded. */
    currentWeight: isLoading ? undefined : weight || (weightLogs && 0),
    error,
    retry: () => void refetch().catch(() => undefined),
  };
}
