/*
 * Pairs two check-in widgets, imported on demand, with the queries that fetch their data.
 */
import {CheckInReminderWidgetDocument} from '@/api/operations/check-ins/CheckInForm.generated';
import {CheckinWidget_MeasurementHistoryDocument} from '@/api/operations/check-ins/CheckInHistory.generated';
import {lazyWidget} from '@/shared/widgets';

/**
 * The document must be the one the component passes to `useQuery`, or the fetched data is of no
 * use to it.
 */
export const CheckInReminderWidget = lazyWidget(
  async () => (await import('./reminder/CheckInReminderWidget')).CheckInReminderWidget,
  {fetch: ({query}) => query({query: CheckInReminderWidgetDocument})},
);

export const CheckInWidget = lazyWidget(async () => (await import('./history/CheckInWidget')).CheckInWidget, {
  fetch: ({query}) => query({query: CheckinWidget_MeasurementHistoryDocument}),
});
