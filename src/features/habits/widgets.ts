/*
 * Loads the habits widget's code on demand and fetches its data for the day's interval, if there
 * is one.
 */
import {lazyWidget} from '@/shared/widgets';

import {TINY_HABITS_WIDGET_QUERY} from './habitQueries';

export const TinyHabitsWidget = lazyWidget(async () => (await import('./widget/TinyHabitsWidget')).TinyHabitsWidget, {
  fetch: async ({query, dayInterval}) =>
    dayInterval && query({query: TINY_HABITS_WIDGET_QUERY, variables: dayInterval}),
  height: 112,
});
