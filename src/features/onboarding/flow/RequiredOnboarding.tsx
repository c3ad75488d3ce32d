import {useLazyQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useEffectEvent, useState} from 'react';

import {RequiredOnboardingDocument as REQUIRED_ONBOARDING_QUERY} from '@/api/operations/onboarding/Onboarding.generated';
import {usePushPermissionOffer} from '@/features/account';
import {crashReports} from '@/platform/crashReports';

import {useAutoOpenScreen} from '../useAutoOpenScreen';
import {getStartOnboardingScreen} from './screens';

/**
 * What a client has to see before anything else: the offer of push notifications, then the welcome to somebody new. It draws
 * nothing, and stands beside the tabs for as long as somebody is signed in, also before there are any.
 */
export function RequiredOnboarding() {
  const navigation = useNavigation();
  const [isWelcomeLoaded, setIsWelcomeLoaded] = useState(false);
  const {isUnknown, isRequired, checkIfOnboardingRequired} = useRequiredOnboarding({
    // The welcome holds itself once it is there: a way back while it still loads would end the onboarding.
    onOnboardingRequired: () => void getStartOnboardingScreen.preload().then(() => setIsWelcomeLoaded(true)),
  });
  usePushPermissionOffer({onSettled: checkIfOnboardingRequired});
  useAutoOpenScreen(isRequired && isWelcomeLoaded, () => navigation.navigate('StartOnboardingScreen'), {
    hasPriority: isUnknown || isRequired,
  });
  return null;
}

/** Whether the client still has to answer the coach's questions, and the coach has any. While that is unknown nothing else opens. */
function useRequiredOnboarding({onOnboardingRequired}: {onOnboardingRequired: () => void}) {
  const [ask, {called, data, error}] = useLazyQuery(REQUIRED_ONBOARDING_QUERY, {fetchPolicy: 'no-cache'});
  const {requiredOnboarding, coach} = data?.me?.profile ?? {};
  const hasFailed = Boolean(error) && typeof requiredOnboarding !== 'boolean';
  useEffect(() => {
    if (hasFailed) crashReports.captureException(error, {tags: {onboardingError: 'requiredOnboarding'}});
  }, [error, hasFailed]);
  // The welcome finds out by itself which questions the coach has, and waits for the answer.
  const isRequired = requiredOnboarding === true && (coach?.hasPublishedOnboardingForm ?? Boolean(error));
  const tell = useEffectEvent(onOnboardingRequired);
  useEffect(() => {
    if (isRequired) tell();
  }, [isRequired]);
  return {isUnknown: called && (hasFailed || !data), isRequired, checkIfOnboardingRequired: () => void ask()};
}
