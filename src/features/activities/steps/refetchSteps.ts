import type {ApolloClient} from '@apollo/client';

const SHOW_STEPS = new Set([
  'StepsOverviewScreen_KPIs',
  'StepsOverviewLogsHistoryScreen_TrackingStepLogs',
  'StepsWidget_WeeklySteps',
  'TrackingGoalsWidget_Goals',
  'UseStreakLogic',
]);

/** For a mutation of step logs: whatever shows steps on the open screens asks the server again. */
export const refetchSteps = {
  refetchQueries: 'active',
  onQueryUpdated: ({queryName}) => SHOW_STEPS.has(queryName ?? ''),
} satisfies Partial<ApolloClient.MutateOptions>;
