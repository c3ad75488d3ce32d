export type {StackScreenOptions} from './headerOptions';
export {lazyScreen, loadOnDemand} from './loadOnDemand';
export {type AppRoutes, type AppStack, StackNavigator} from './StackNavigator';
export {useDelay} from './useDelay';
