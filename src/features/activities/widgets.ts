/*
 * Declares widgets whose components are imported on demand, so that listing them here doesn't load
 * their code. Where a widget needs data, its `fetch` names the query separately from the
 * component, which lets the request be made without the component's module.
 */
import {ActivityListWidget_ActivityListDocument} from '@/api/operations/activities/ActivityOverview.generated';
import {StepsWidget_WeeklyStepsDocument} from '@/api/operations/activities/Steps.generated';
import {TrackingGoalsWidget_GoalsDocument} from '@/api/operations/goals/TrackingGoals.generated';
import {lazyWidget} from '@/shared/widgets';

export const StepsWidget = lazyWidget(async () => (await import('./steps/widget/StepsWidget')).StepsWidget, {
  // Without a `weekInterval`, the expression ends at that empty value and no query is sent.
  fetch: async ({query, weekInterval}) =>
    weekInterval && query({query: StepsWidget_WeeklyStepsDocument, variables: weekInterval}),
  height: 112,
});

export const TrackingGoalsWidget = lazyWidget(
  async () => (await import('./goals/widget/TrackingGoalsWidget')).TrackingGoalsWidget,
  {
    fetch: async ({query, weekInterval}) =>
      weekInterval && query({query: TrackingGoalsWidget_GoalsDocument, variables: weekInterval}),
    height: 184,
  },
);

export const ActivityListWidget = lazyWidget(
  async () => (await import('./overview/widget/ActivityListWidget')).ActivityListWidget,
  {fetch: ({query}) => query({query: ActivityListWidget_ActivityListDocument})},
);

/**
 * Has no `fetch`, so no query is declared for it here.
 */
export const HealthIntegrationBannerWidget = lazyWidget(
  async () => (await import('./health/HealthIntegrationBannerWidget')).HealthIntegrationBannerWidget,
);
