export {importedActivitiesCountAtom} from './health/healthSync';
export {AppleHealthLogo, GoogleFitLogo} from './health/logos';
export {useHealthIntegrationScreens} from './health/screens';
export {useHealthIntegration} from './health/useHealthIntegration';
export {useActivityOverviewScreens} from './screens';
export {getStepsByDay} from './steps/stepsByDay';
