export {ClientTabNavigator} from './ClientTabNavigator';
export {useUpsellingScreens} from './upselling/screens';
export {prefetchWidgets as preloadWidgets} from './widgets/prefetchWidgets';
