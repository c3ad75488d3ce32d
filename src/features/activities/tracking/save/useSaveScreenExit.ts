import {StackActions, useNavigation} from '@react-navigation/native';

import {useParams} from '@/shared/navigation';

import {showOverview} from '../../log/showOverview';
import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useDiscardDialog, usePreventLeaving} from '../usePreventLeaving';

const ACTIVITY_SCREENS = ['GPSActivityTrackerScreen', 'GPSCreateActivityTrackerScreen'];

/** Navigation away from the save screen. Asks before discarding the activity, unless it's being saved. */
export function useSaveScreenExit({isSavingOrSaved}: {isSavingOrSaved: boolean}) {
  const {type, endedAt} = useParams('GPSCreateActivityTrackerScreen');
  const navigation = useNavigation();
  const trackGPSEvent = useGPSAnalytics();
  const confirmDiscard = useDiscardDialog();
  const recording = unfinishedActivity.forResult(endedAt);

  const discard = () => {
    trackGPSEvent('ActivityDismissed');
    recording.clear();
    leave(navigation.goBack);
  };
  /** Whether the screen of another unsaved activity is open too. */
  const hasOtherActivity = () =>
    navigation
      .getState()!
      .routes.some(
        ({name, params}) => ACTIVITY_SCREENS.includes(name) && (params as {endedAt?: number}).endedAt !== endedAt,
      );
  /** Only goes back one screen if `action` would close another activity below. */
  const exitWith = (action: Parameters<typeof navigation.dispatch>[0]) =>
    hasOtherActivity() ? navigation.goBack() : navigation.dispatch(action);
  const goBack = () => {
    if (isSavingOrSaved) leave(() => exitWith(StackActions.popToTop()));
    else confirmDiscard({onDiscard: discard});
  };
  const {leave} = usePreventLeaving({onBack: goBack});

  return {hasOtherActivity, goBack, leave, showOverview: () => exitWith(showOverview(type))};
}
