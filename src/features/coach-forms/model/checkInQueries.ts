import {CheckInReminderWidgetDocument} from '@/api/operations/check-ins/CheckInForm.generated';
import {CheckinWidget_MeasurementHistoryDocument} from '@/api/operations/check-ins/CheckInHistory.generated';
import {CheckInResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {WeightGoalDetailsScreen_WeightLogsDocument} from '@/api/operations/weight/WeightLogs.generated';

/**
 * Every query that shows what check-ins hold, the profile with the client's weight too: the `changes` of whatever saves or
 * deletes one. The weight goal has a way of its own: call `refetchWeightGoal` too.
 */
export const checkInQueries = [
  CheckInReminderWidgetDocument,
  CheckInResponseDocument,
  CheckinWidget_MeasurementHistoryDocument,
  UseProfile_SettingsDocument,
  WeightGoalDetailsScreen_WeightLogsDocument,
];
