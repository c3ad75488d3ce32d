import {TodoWidget_TasksDocument} from '@/api/operations/planner/TodoWidget.generated';
import {lazyWidget} from '@/shared/widgets';

/** As long as the day's tasks: they are asked for before it is drawn, so that it doesn't push away what stands below. */
export const TodoWidget = lazyWidget(async () => (await import('./todo/TodoWidget')).TodoWidget, {
  height: 112,
  fetch: async ({query, dayInterval}) =>
    dayInterval &&
    query({query: TodoWidget_TasksDocument, variables: {startDate: dayInterval.from, endDate: dayInterval.to}}),
});
