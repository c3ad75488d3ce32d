/*
 * Both ways back go through `leave` from the guard hook, which gets `goBack` as its back handler.
 * `goBack` returns to the first screen of the stack or asks first; a confirmed discard clears the
 * stored recording and goes back one screen.
 */
import {StackActions, useNavigation} from '@react-navigation/native';

import {useParams} from '@/shared/navigation';

import {showOverview} from '../../log/showOverview';
import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useDiscardDialog, useGuardedScreen} from '../useGuardedScreen';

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
  // `discard` and `goBack` refer to `leave` above its declaration, which works because they only
  // run after this line.
  const {leave} = useGuardedScreen({onBack: goBack});

  return {goBack, leave, showOverview: () => navigation.dispatch(showOverview(type))};
}
