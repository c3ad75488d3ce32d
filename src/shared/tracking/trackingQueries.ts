import {YouScreenStreaks_StreaksDocument} from '@/api/operations/account/YouScreen.generated';
import {ActivityHistoryDocument} from '@/api/operations/activities/ActivityHistory.generated';
import {
  ActivityListWidget_ActivityListDocument,
  ActivityOverviewActivityScreen_ActivityDetailsDocument,
} from '@/api/operations/activities/ActivityOverview.generated';
import {
  StepsOverviewLogsHistoryScreen_TrackingStepLogsDocument,
  StepsOverviewScreen_KpIsDocument,
  StepsWidget_WeeklyStepsDocument,
} from '@/api/operations/activities/Steps.generated';
import {UseStreakLogicDocument} from '@/api/operations/goals/Streaks.generated';
import {SelectedGoalsDocument, TrackingGoalsWidget_GoalsDocument} from '@/api/operations/goals/TrackingGoals.generated';

/**
 * Every query that shows activities, steps or goals. After a change, call `refetchActive(client, trackingQueries)` or
 * pass them as `changes` when saving. Only queries on open screens are refetched.
 */
export const trackingQueries = [
  ActivityHistoryDocument,
  ActivityListWidget_ActivityListDocument,
  ActivityOverviewActivityScreen_ActivityDetailsDocument,
  SelectedGoalsDocument,
  StepsOverviewLogsHistoryScreen_TrackingStepLogsDocument,
  StepsOverviewScreen_KpIsDocument,
  StepsWidget_WeeklyStepsDocument,
  TrackingGoalsWidget_GoalsDocument,
  UseStreakLogicDocument,
  YouScreenStreaks_StreaksDocument,
];
