import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {
  WeightGoalDetailsScreen_WeightLogsDocument as WeightLogsQuery,
  type WeightGoalDetailsScreen_WeightLogsQuery as WeightLogs,
} from '@/api/operations/weight/WeightLogs.generated';

import {WEIGHT_GOAL_QUERY} from './useWeightGoal';

export {WeightLogsQuery};

/** A weight that the client logged by hand or gave in a check-in. */
export type WeightLog = NonNullable<NonNullable<NonNullable<WeightLogs['me']>['profile']>['metricHistory']>[number];

/** In the order of the server. Nothing while they are unknown. */
export const getWeightLogs = (data: WeightLogs | undefined) =>
  data?.me?.profile ? (data.me.profile.metricHistory ?? []) : undefined;

/** Kilograms; the server sends them as text. */
export const getWeight = ({value}: Pick<WeightLog, 'value'>) => Number(value);

/** Every query that depends on the client's weight. The profile's is used to calculate burned calories. */
export const weightQueries = [WeightLogsQuery, WEIGHT_GOAL_QUERY, UseProfile_SettingsDocument];
