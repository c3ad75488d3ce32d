import {CommonActions, StackActions, useNavigation} from '@react-navigation/native';

import {useParams} from '@/shared/navigation';

import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useDiscardDialog, useGuardedScreen} from '../useGuardedScreen';

/** They lie under a saved activity, and have no more to say. */
const RECORDING_SCREENS = [
  'StartActivityScreen',
  'LocationPermissionsScreen',
  'GPSActivityTrackerScreen',
  'GPSCreateActivityTrackerScreen',
];

/** The ways off the save screen. While the activity `isOnItsWay`, or saved, nobody is asked whether to discard it. */
export function useWayOut({isOnItsWay}: {isOnItsWay: boolean}) {
  const {type, endedAt} = useParams('GPSCreateActivityTrackerScreen');
  const navigation = useNavigation();
  const trackGPSEvent = useGPSAnalytics();
  const askToDiscard = useDiscardDialog();

  const discard = () => {
    trackGPSEvent('ActivityDismissed');
    unfinishedActivity.ofResult(endedAt).clear();
    leave(navigation.goBack);
  };
  const goBack = () => {
    if (isOnItsWay) leave(() => navigation.dispatch(StackActions.popToTop()));
    else askToDiscard({onDiscard: discard});
  };
  const {leave} = useGuardedScreen({onBack: goBack});

  /** The activity among the others of its kind, in place of the recording. */
  const showOverview = () =>
    navigation.dispatch(state => {
      const overview = state.routes.findLastIndex(({name}) => name === 'ActivityOverviewActivityScreen');
      if (overview >= 0) return StackActions.pop(state.index - overview);
      const routes = [
        ...state.routes.filter(({name}) => !RECORDING_SCREENS.includes(name)),
        {name: 'ActivityOverviewActivityScreen', params: {activityType: type}},
      ];
      return CommonActions.reset({...state, routes, index: routes.length - 1});
    });
  return {goBack, leave, showOverview};
}
