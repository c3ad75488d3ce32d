// oxlint-disable-next-line no-restricted-imports -- the only place that may use it
import {useRoute} from '@react-navigation/native';

import type {AppRoutes} from './StackNavigator';

/** The parameters of the current route: `const {logId} = useParams('LogStepsScreen')`. */
export const useParams = <Name extends keyof AppRoutes>(_name: Name) => useRoute().params as AppRoutes[Name];
