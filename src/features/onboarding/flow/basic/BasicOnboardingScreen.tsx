import {StackActions, useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {CoachFormSkeleton} from '@/features/coach-forms/engine';
import {ErrorScreen} from '@/shared/errors';

import {CoachPage} from '../components/CoachPage';
import {useOnboardingVideo} from '../video/useOnboardingVideo';
import {BasicOnboardingForm} from './BasicOnboardingForm';
import {useBasicOnboardingData} from './useBasicOnboardingData';

/** For a client to whom the coach has given no form: the body's measures alone. */
export function BasicOnboardingScreen() {
  const {coachId} = useProfile();
  const {loading, error, block, coachFormVersionId, refetch} = useBasicOnboardingData(coachId);
  const {shouldShowWelcomeVideo, navigateToWelcomeVideoScreen} = useOnboardingVideo();
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();

  const finish = () => {
    if (shouldShowWelcomeVideo) return navigateToWelcomeVideoScreen();
    trackEvent({feature: 'Onboarding', action: 'FormCompleted', pageOrScreen: 'BasicOnboardingScreen'});
    navigation.dispatch(StackActions.popTo('ClientTabNavigator'));
  };

  if (!loading && (error || !block || !coachFormVersionId)) {
    return <ErrorScreen error={error} module="onboarding" onPressRetry={refetch} />;
  }
  return (
    <CoachPage>
      {block && coachFormVersionId ? (
        <BasicOnboardingForm block={block} coachFormVersionId={coachFormVersionId} onSubmit={finish} />
      ) : (
        <CoachFormSkeleton />
      )}
    </CoachPage>
  );
}
