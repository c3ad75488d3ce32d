export {importedActivitiesCountAtom} from './health/healthSync';
export {useHealthIntegrationScreens} from './health/screens';
export {useHealthIntegration} from './health/useHealthIntegration';
export {useActivityOverviewScreens, useActivityTrackingScreens} from './screens';
export {ActivityListWidget, HealthIntegrationBannerWidget, StepsWidget, TrackingGoalsWidget} from './widgets';
