import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {
  type WeightGoalDetailsScreen_WeightLogsQuery as WeightLogs,
  WeightGoalDetailsScreen_WeightLogsDocument as WeightLogsQuery,
} from '@/api/operations/weight/WeightLogs.generated';

import {WEIGHT_GOAL_QUERY} from './useWeightGoal';

export {WeightLogsQuery};

/** Logged manually or in a check-in. */
export type WeightLog = NonNullable<NonNullable<NonNullable<WeightLogs['me']>['profile']>['metricHistory']>[number];

/** In the server's order. Undefined until loaded. */
export const getWeightLogs = (data: WeightLogs | undefined) =>
  data?.me?.profile ? (data.me.profile.metricHistory ?? []) : undefined;

/** In kilograms. The server sends text. */
export const getWeight = ({value}: Pick<WeightLog, 'value'>) => Number(value);

/** Every query that depends on the client's weight. The profile's is used to calculate burned calories. */
export const weightQueries = [WeightLogsQuery, WEIGHT_GOAL_QUERY, UseProfile_SettingsDocument];
