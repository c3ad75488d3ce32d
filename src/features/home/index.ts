export {ClientTabNavigator} from './ClientTabNavigator';
export {useUpsellingScreens} from './upselling/screens';
export {preloadWidgets} from './widgets/configuredWidgets';
