import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {RequiredOnboardingDocument as REQUIRED_ONBOARDING_QUERY} from '@/api/operations/onboarding/Onboarding.generated';
import {usePushPermissionOffer} from '@/features/account';
import {crashReports} from '@/platform/crashReports';

import {useOpenInTurn} from '../useOpenInTurn';
import {getStartOnboardingScreen} from './screens';

/**
 * What a client has to see before anything else: the offer of push notifications, then the welcome to somebody new. It draws
 * nothing, and stands beside the tabs for as long as somebody is signed in, also before there are any.
 */
export function RequiredOnboarding() {
  const navigation = useNavigation();
  const [isRequired, setIsRequired] = useState(false);
  const {isChecking, checkIfOnboardingRequired} = useRequiredOnboarding({
    onOnboardingRequired: () => setIsRequired(true),
  });
  usePushPermissionOffer({onSettled: checkIfOnboardingRequired});
  useOpenInTurn(isRequired, () => navigation.navigate('StartOnboardingScreen'), {goesFirst: isChecking || isRequired});
  return null;
}

interface RequiredOnboardingOptions {
  onOnboardingRequired: () => void;
}

/** Asks the server whether the client still has to answer the coach's questions, and whether the coach has any. */
function useRequiredOnboarding({onOnboardingRequired}: RequiredOnboardingOptions) {
  const {query} = useApolloClient();
  const [isChecking, setIsChecking] = useState(false);

  const check = async () => {
    setIsChecking(true);
    let isRequired = false;
    try {
      const {data} = await query({query: REQUIRED_ONBOARDING_QUERY, fetchPolicy: 'network-only', errorPolicy: 'none'});
      const profile = data?.me?.profile;
      isRequired = profile?.requiredOnboarding === true && profile.coach?.hasPublishedOnboardingForm === true;
      // The screen holds itself once it is there: a way back while it still loads would end the onboarding.
      if (isRequired) await getStartOnboardingScreen.preload();
    } catch (error) {
      crashReports.captureException(error, {tags: {onboardingError: 'requiredOnboarding'}});
    }
    setIsChecking(false);
    if (isRequired) onOnboardingRequired();
  };
  return {isChecking, checkIfOnboardingRequired: () => void check()};
}
