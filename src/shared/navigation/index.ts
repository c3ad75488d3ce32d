export {lazyScreen, loadOnDemand} from './loadOnDemand';
export {type AppRoutes, type AppStack, StackNavigator} from './StackNavigator';
export {useDiscardQuestion} from './useDiscardQuestion';
export {useHeaderButton} from './useHeaderButton';
export {useLaterScreen} from './useLaterScreen';
export {useParams} from './useParams';
export {useRefreshInFront} from './useRefreshInFront';
export {useRefreshOnReturn} from './useRefreshOnReturn';
export {useWayOut} from './useWayOut';
