/*
 * Decides how to get from the logging flow to an activity's overview: back to one that is already
 * open, or on to a new one that takes the place of the flow's screens.
 */
import {type NavigationState, StackActions} from '@react-navigation/native';

import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {closeScreens} from '@/shared/navigation';

/**
 * Matched by route name, so these have to equal the names the screens are registered under.
 */
const FLOW_SCREENS = [
  'AddActivityScreen',
  'LogActivityScreen',
  'StartActivityScreen',
  'LocationPermissionsScreen',
  'GPSActivityTrackerScreen',
  'GPSCreateActivityTrackerScreen',
];

/** Returns a navigation action that replaces the screens of the flow with the activity's overview. */
export const showOverview = (activityType: TrackingActivityType) => (state: NavigationState) => {
  // Going back avoids a second overview in the stack. With the overview at position 1 and the
  // current screen at 4, three screens are popped. The open overview keeps its own params, and
  // activityType isn't used.
  const overview = state.routes.findLastIndex(({name}) => name === 'ActivityOverviewActivityScreen');
  if (overview >= 0) return StackActions.pop(state.index - overview);
  const next = {name: 'ActivityOverviewActivityScreen', params: {activityType}};
  return closeScreens(({name}) => FLOW_SCREENS.includes(name), next)(state);
};
