import {CommonActions, type NavigationProp, type ParamListBase, useNavigation} from '@react-navigation/native';

import type {AppRoutes} from './StackNavigator';

/** Fits every name but those of the app's routes. */
type NotARoute<Name extends string> = Name extends keyof AppRoutes ? never : Name;

/**
 * For a way to a screen that a later feature brings: opens it, or is null while the app lacks it, so that what would lead
 * nowhere isn't shown. On the day that the route exists the call fails the type check: then `navigation.navigate` takes its place.
 */
export function useLaterScreen<Name extends string>(name: NotARoute<Name>) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  let navigator: NavigationProp<ParamListBase> | undefined = navigation;
  while (navigator) {
    if (navigator.getState()?.routeNames.includes(name)) {
      return (params?: object) => navigation.dispatch(CommonActions.navigate(name, params));
    }
    navigator = navigator.getParent();
  }
  return null;
}
