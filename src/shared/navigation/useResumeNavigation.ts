import {type NavigationAction, NavigationRouteContext, StackActions, useNavigation} from '@react-navigation/native';
import {useContext} from 'react';

/**
 * For a question before a screen is left: `keep(action)` gives the way that was taken, to go once the answer is there. Should
 * another screen have opened above meanwhile, that one stays, and only the asking screen closes.
 */
export function useResumeNavigation() {
  const navigation = useNavigation();
  const key = useContext(NavigationRouteContext)?.key;
  const keep = (action: NavigationAction) => {
    const inFront = navigation.getState()?.routes.at(-1)?.key;
    return () => {
      const {key: target, routes} = navigation.getState() ?? {};
      const isStillInFront = routes?.at(-1)?.key === inFront;
      // What the library has noted on the action says that the screen has been asked.
      navigation.dispatch(isStillInFront ? action : {...action, ...StackActions.pop(1), source: key, target});
    };
  };
  return {keep};
}
