// oxlint-disable-next-line no-restricted-imports -- everybody else comes here
import {useRoute} from '@react-navigation/native';

import type {AppRoutes} from './StackNavigator';

/** The parameters of the route that the screen is shown for: `const {logId} = useParams('LogStepsScreen')`. */
export const useParams = <Name extends keyof AppRoutes>(_name: Name) => useRoute().params as AppRoutes[Name];
