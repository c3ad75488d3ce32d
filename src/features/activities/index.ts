export {importedActivitiesCountAtom} from './health/healthSync';
export {useHealthIntegrationScreens} from './health/screens';
export {useHealthIntegration} from './health/useHealthIntegration';
export {useActivityOverviewScreens} from './screens';
export {HealthIntegrationBannerWidget, StepsWidget} from './widgets';
