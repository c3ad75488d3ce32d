/*
 * Defines a lazily imported widget, 74 high, whose query gets a date computed from the current
 * time at each fetch.
 */
import {FoodDiaryWidget_CaloriesLoggedQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {getStartOfDateInUTC} from '@/i18n';
import {lazyWidget} from '@/shared/widgets';

export const FoodDiaryWidget = lazyWidget(async () => (await import('./day/FoodDiaryWidget')).FoodDiaryWidget, {
  fetch: ({query}) =>
    query({query: FoodDiaryWidget_CaloriesLoggedQueryDocument, variables: {date: getStartOfDateInUTC(new Date())}}),
  height: 74,
});
