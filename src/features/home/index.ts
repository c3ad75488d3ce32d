export {ClientTabNavigator} from './ClientTabNavigator';
export {preloadWidgets} from './widgets/configuredWidgets';
