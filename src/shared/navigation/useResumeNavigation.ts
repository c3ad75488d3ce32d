import {type NavigationAction, NavigationRouteContext, StackActions, useNavigation} from '@react-navigation/native';
import {useContext} from 'react';

/**
 * For dialogs that ask before the user leaves a screen: `createResume(action)` returns a function that continues the navigation. If
 * another screen has opened on top in the meantime, it only closes the screen that asked.
 */
export function useResumeNavigation() {
  const navigation = useNavigation();
  const key = useContext(NavigationRouteContext)?.key;
  const createResume = (action: NavigationAction) => {
    const topKey = navigation.getState()?.routes.at(-1)?.key;
    return () => {
      const {key: target, routes} = navigation.getState() ?? {};
      const isStillOnTop = routes?.at(-1)?.key === topKey;
      // Keep the action's other fields: they tell React Navigation not to ask again.
      navigation.dispatch(isStillOnTop ? action : {...action, ...StackActions.pop(1), source: key, target});
    };
  };
  return {createResume};
}
