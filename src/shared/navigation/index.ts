export {lazyScreen, loadOnDemand} from './loadOnDemand';
export {type AppRoutes, type AppStack, StackNavigator} from './StackNavigator';
export {useAutoRefetchQuery} from './useAutoRefetchQuery';
export {useDiscardQuestion} from './useDiscardQuestion';
export {type ExitConfirmationOptions, useExitConfirmation} from './useExitConfirmation';
export {useHeaderButton} from './useHeaderButton';
export {useParams} from './useParams';
export {useRefreshOnReturn} from './useRefreshOnReturn';
export {useWayOut} from './useWayOut';
