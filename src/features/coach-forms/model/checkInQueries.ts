import {CheckInReminderWidgetDocument} from '@/api/operations/check-ins/CheckInForm.generated';
import {CheckinWidget_MeasurementHistoryDocument} from '@/api/operations/check-ins/CheckInHistory.generated';
import {CheckInResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {WeightGoalDetailsScreen_WeightLogsDocument} from '@/api/operations/weight/WeightLogs.generated';

/**
 * Queries that depend on check-ins, including the profile with the client's weight. Pass them as `changes` when saving
 * or deleting a check-in, and also call `refetchWeightGoal`.
 */
export const checkInQueries = [
  CheckInReminderWidgetDocument,
  CheckInResponseDocument,
  CheckinWidget_MeasurementHistoryDocument,
  UseProfile_SettingsDocument,
  WeightGoalDetailsScreen_WeightLogsDocument,
];
