export {lazyScreen, loadOnDemand} from './loadOnDemand';
export {NavigationTopHeader} from './NavigationTopHeader';
export {type AppRoutes, type AppStack, StackNavigator} from './StackNavigator';
export {getTabBarLabel} from './TabBarLabel';
export {useDelay} from './useDelay';
export {useDiscardQuestion} from './useDiscardQuestion';
export {useHeaderButton} from './useHeaderButton';
export {useLaterScreen} from './useLaterScreen';
export {useParams} from './useParams';
