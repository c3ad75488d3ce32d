import {StackActions, useNavigation} from '@react-navigation/native';

import {useParams} from '@/shared/navigation';

import {showOverview} from '../../log/showOverview';
import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useDiscardDialog, usePreventLeaving} from '../usePreventLeaving';

/** The ways off the save screen. While the activity `isOnItsWay`, or saved, nobody is asked whether to discard it. */
export function useSaveScreenExit({isOnItsWay}: {isOnItsWay: boolean}) {
  const {type, endedAt} = useParams('GPSCreateActivityTrackerScreen');
  const navigation = useNavigation();
  const trackGPSEvent = useGPSAnalytics();
  const confirmDiscard = useDiscardDialog();
  const kept = unfinishedActivity.ofResult(endedAt);

  const discard = () => {
    trackGPSEvent('ActivityDismissed');
    kept.clear();
    leave(navigation.goBack);
  };
  /** One screen back if another recording is below, which `action` would close. */
  const leadOn = (action: Parameters<typeof navigation.dispatch>[0]) =>
    kept.hasNext() ? navigation.goBack() : navigation.dispatch(action);
  const goBack = () => {
    if (isOnItsWay) leave(() => leadOn(StackActions.popToTop()));
    else confirmDiscard({onDiscard: discard});
  };
  const {leave} = usePreventLeaving({onBack: goBack});

  return {goBack, leave, showOverview: () => leadOn(showOverview(type))};
}
