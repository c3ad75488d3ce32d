import {CommonActions, type NavigationState, NavigationRouteContext, useNavigation} from '@react-navigation/native';
import {useContext} from 'react';

type Route = NavigationState['routes'][number];

const DONE_AFTER_WORKOUT = ['WorkoutSessionFeedback', 'WorkoutActivity', 'PlannerTaskDetailScreen'];

/** Ways off the stack that hold wherever the client has gone while an answer was awaited. */
export function useLeaving() {
  const navigation = useNavigation();
  const key = useContext(NavigationRouteContext)?.key;

  const leaveOut = (isLeftOut: (route: Route) => boolean) =>
    navigation.dispatch(state => {
      const kept = state.routes.filter(route => !isLeftOut(route));
      const routes = kept.length > 0 ? kept : state.routes;
      return CommonActions.reset({...state, routes, index: routes.length - 1});
    });
  return {
    /** Closes this screen alone. */
    close: () => leaveOut(route => route.key === key),
    /** Closes this screen and the player that was opened from it. */
    closeWorkout: () => leaveOut(({name}) => DONE_AFTER_WORKOUT.includes(name)),
  };
}
