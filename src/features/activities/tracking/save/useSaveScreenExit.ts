import {StackActions, useNavigation} from '@react-navigation/native';

import {useParams} from '@/shared/navigation';

import {showOverview} from '../../log/showOverview';
import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useDiscardDialog, usePreventLeaving} from '../usePreventLeaving';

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
  /** Only goes back one screen if `action` would close another recording below. */
  const exitWith = (action: Parameters<typeof navigation.dispatch>[0]) =>
    recording.hasNext() ? navigation.goBack() : navigation.dispatch(action);
  const goBack = () => {
    if (isSavingOrSaved) leave(() => exitWith(StackActions.popToTop()));
    else confirmDiscard({onDiscard: discard});
  };
  const {leave} = usePreventLeaving({onBack: goBack});

  return {goBack, leave, showOverview: () => exitWith(showOverview(type))};
}
