import {CommonActions, NavigationRouteContext, StackActions, useNavigation} from '@react-navigation/native';
import {useContext} from 'react';

import {closeScreens} from '@/shared/navigation';

/** They have saved the activity of a task. */
const SAVES_ACTIVITY = ['LogActivityScreen', 'GPSCreateActivityTrackerScreen'];

/**
 * Ways off that move nobody who has gone elsewhere while an answer was awaited: `close` takes this screen alone off the stack,
 * `showToday` leads on from the form that has saved the activity.
 */
export function useCloseTask() {
  const navigation = useNavigation();
  const ownKey = useContext(NavigationRouteContext)?.key;
  const close = () => navigation.dispatch(closeScreens(({key}) => key === ownKey));
  const showToday = () =>
    navigation.dispatch(state =>
      SAVES_ACTIVITY.includes(state.routes[state.index]?.name ?? '')
        ? StackActions.popTo('ClientTabNavigator', {screen: 'TodayScreen'})
        : CommonActions.reset(state),
    );
  return {close, showToday};
}
