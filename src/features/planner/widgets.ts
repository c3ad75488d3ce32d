import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {lazyWidget} from '@/shared/widgets';

/** The tasks are prefetched, so that the widget doesn't grow and shift the content below. */
export const TodoWidget = lazyWidget(async () => (await import('./todo/TodoWidget')).TodoWidget, {
  height: 112,
  fetch: async ({query, dayInterval}) =>
    dayInterval &&
    query({query: TodoWidget_TasksDocument, variables: {startDate: dayInterval.from, endDate: dayInterval.to}}),
});
