import {CommonActions, type NavigationState} from '@react-navigation/native';

interface Screen {
  name: string;
  key?: string;
  params?: Record<string, unknown>;
}

/**
 * Removes screens from anywhere in the stack, and optionally opens `next` on top:
 *
 *     navigation.dispatch(closeScreens(({name}) => name === 'GroupFeedScreen'));
 */
export const closeScreens = (shouldClose: (screen: Screen) => boolean, next?: Screen) => (state: NavigationState) => {
  const remaining = (state.routes as Screen[]).filter(screen => !shouldClose(screen));
  if (next) remaining.push(next);
  // A stack can't be empty.
  const routes = remaining.length > 0 ? remaining : state.routes;
  return CommonActions.reset({...state, routes, index: routes.length - 1});
};
