import {type NavigationState, StackActions} from '@react-navigation/native';

import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {closeScreens} from '@/shared/navigation';

/** They have led to a saved activity, and have no more to say. */
const PASSED_SCREENS = [
  'AddActivityScreen',
  'LogActivityScreen',
  'StartActivityScreen',
  'LocationPermissionsScreen',
  'GPSActivityTrackerScreen',
  'GPSCreateActivityTrackerScreen',
];

/** Shows a saved activity among the others of its kind, in place of what has led to it. To be dispatched. */
export const showOverview = (activityType: TrackingActivityType) => (state: NavigationState) => {
  const overview = state.routes.findLastIndex(({name}) => name === 'ActivityOverviewActivityScreen');
  if (overview >= 0) return StackActions.pop(state.index - overview);
  const next = {name: 'ActivityOverviewActivityScreen', params: {activityType}};
  return closeScreens(({name}) => PASSED_SCREENS.includes(name), next)(state);
};
