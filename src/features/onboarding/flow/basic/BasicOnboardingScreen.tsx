/*
 * Loads the physiology questions and shows them as a form, then leads the client to the welcome
 * video or back to the tabs. `useBasicOnboardingData` reduces the response to one block and the id
 * of its form version, and the form needs both. Until they arrive there is a skeleton, and if
 * either is still missing after loading, an error screen offers a retry.
 */
import {useQuery} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';

import {Basic_Onboarding_Form_DataDocument} from '@/api/operations/onboarding/OnboardingForm.generated';
import {CoachFormSectionType, FormBlockType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {CoachFormSkeleton} from '@/features/coach-forms/engine';
import {ErrorScreen} from '@/shared/errors';

import {CoachPage} from '../components/CoachPage';
import {useOnboardingVideo} from '../video/useOnboardingVideo';
import {BasicOnboardingForm} from './BasicOnboardingForm';

/** The default form, used if the coach has no onboarding forms. */
export function BasicOnboardingScreen() {
  const {coachId} = useProfile();
  const {loading, error, block, coachFormVersionId, refetch} = useBasicOnboardingData(coachId);
  const {shouldShowWelcomeVideo, navigateToWelcomeVideoScreen} = useOnboardingVideo();
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();

  const finish = () => {
    // With a video, the function ends here, so the event and the return to the tabs below apply
    // only without one.
    if (shouldShowWelcomeVideo) return navigateToWelcomeVideoScreen();
    trackEvent({feature: 'Onboarding', action: 'FormCompleted', pageOrScreen: 'BasicOnboardingScreen'});
    navigation.dispatch(StackActions.popTo('ClientTabNavigator'));
  };

  // A successful response can still lack the block or the version. `error` is undefined then, but
  // the client still gets a retry button.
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

/** The physiology questions of the form that the server generates for every coach. */
function useBasicOnboardingData(coachId: string) {
  const {data, error, loading, refetch} = useQuery(Basic_Onboarding_Form_DataDocument, {
    variables: {coachId, filter: {isAutomaticallyGenerated: true}},
    // Cache updates from other screens must not change a form while the user fills it in.
    fetchPolicy: 'no-cache',
  });
  // Any gap on the way gives undefined rather than an exception, and the screen turns that into
  // its error state.
  const formVersion = data?.coach?.onboardingForms?.[0]?.form?.formVersion;
  const section = formVersion?.sections?.find(({type}) => type === CoachFormSectionType.Physiology);
  return {
    loading,
    error,
    block: section?.blocks?.find(({type}) => type === FormBlockType.Physiology),
    coachFormVersionId: formVersion?.id,
    // A failed retry shows up in `error` from `useQuery`, so the rejected promise is dropped here
    // to avoid an unhandled rejection.
    refetch: () => void refetch().catch(() => undefined),
  };
}
