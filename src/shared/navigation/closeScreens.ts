import {CommonActions, type NavigationState} from '@react-navigation/native';

interface Screen {
  name: string;
  key?: string;
  params?: Record<string, unknown>;
}

/**
 * Takes screens off the stack, wherever they stand, and opens `next` above the others:
 *
 *     navigation.dispatch(closeScreens(({name}) => name === 'GroupFeedScreen'));
 */
export const closeScreens = (isClosed: (screen: Screen) => boolean, next?: Screen) => (state: NavigationState) => {
  const others = (state.routes as Screen[]).filter(screen => !isClosed(screen));
  if (next) others.push(next);
  // A stack without a screen can't be.
  const routes = others.length > 0 ? others : state.routes;
  return CommonActions.reset({...state, routes, index: routes.length - 1});
};
