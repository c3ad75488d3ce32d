import {type NavigationProp, type ParamListBase, useNavigation} from '@react-navigation/native';

/** Whether the app can open a screen from here. What leads to a screen that it can't open is better not shown. */
export function useHasScreen(name: string) {
  let navigation: NavigationProp<ParamListBase> | undefined = useNavigation<NavigationProp<ParamListBase>>();
  while (navigation) {
    if (navigation.getState()?.routeNames.includes(name)) return true;
    navigation = navigation.getParent();
  }
  return false;
}
