import {CommonActions, NavigationRouteContext, StackActions, useNavigation} from '@react-navigation/native';
import {useContext} from 'react';

import {closeScreens} from '@/shared/navigation';

/** The forms that save a task's activity. */
const ACTIVITY_FORMS = ['LogActivityScreen', 'GPSCreateActivityTrackerScreen'];

/**
 * After a slow response, the user may be on another screen and must stay there. So `close` removes only the task's
 * screen from the stack, and `showToday` does nothing unless a form from `ACTIVITY_FORMS` is open.
 */
export function useCloseTask() {
  const navigation = useNavigation();
  const ownKey = useContext(NavigationRouteContext)?.key;
  const close = () => navigation.dispatch(closeScreens(({key}) => key === ownKey));
  const showToday = () =>
    navigation.dispatch(state =>
      ACTIVITY_FORMS.includes(state.routes[state.index]?.name ?? '')
        ? StackActions.popTo('ClientTabNavigator', {screen: 'TodayScreen'})
        : CommonActions.reset(state),
    );
  return {close, showToday};
}
