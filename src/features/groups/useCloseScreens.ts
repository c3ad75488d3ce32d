import {CommonActions, useNavigation} from '@react-navigation/native';

interface Screen {
  name: string;
  params?: {clientGroupId?: string; postId?: string};
}

/** Takes screens off the stack, wherever they stand: the feed has opened one, a notification another. */
export function useCloseScreens() {
  const navigation = useNavigation();
  return (isClosed: (screen: Screen) => boolean) =>
    navigation.dispatch(state => {
      const others = state.routes.filter(route => !isClosed(route as Screen));
      const routes = others.length > 0 ? others : state.routes;
      return CommonActions.reset({...state, routes, index: routes.length - 1});
    });
}
