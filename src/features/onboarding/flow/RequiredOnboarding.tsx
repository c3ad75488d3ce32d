import {useLazyQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useEffectEvent, useState} from 'react';

import {RequiredOnboardingDocument as REQUIRED_ONBOARDING_QUERY} from '@/api/operations/onboarding/Onboarding.generated';
import {usePushPermissionOffer} from '@/features/account';
import {crashReports} from '@/platform/crashReports';

import {useAutoOpenScreen} from '../useAutoOpenScreen';
import {getStartOnboardingScreen} from './screens';

/**
 * Opens the push notification prompt and then the onboarding of new clients, before any other screen that opens
 * automatically. Renders nothing.
 */
export function RequiredOnboarding() {
  const navigation = useNavigation();
  const [isScreenLoaded, setIsScreenLoaded] = useState(false);
  const {isUnknown, isRequired, checkIfOnboardingRequired} = useRequiredOnboarding({
    // Preload the screen: it blocks going back, but only once it has rendered.
    onOnboardingRequired: () => void getStartOnboardingScreen.preload().then(() => setIsScreenLoaded(true)),
  });
  usePushPermissionOffer({onSettled: checkIfOnboardingRequired});
  useAutoOpenScreen(isRequired && isScreenLoaded, () => navigation.navigate('StartOnboardingScreen'), {
    hasPriority: isUnknown || isRequired,
  });
  return null;
}

/**
 * Whether the client must complete the onboarding and the coach has a form for it. Other screens wait until this is
 * known.
 */
function useRequiredOnboarding({onOnboardingRequired}: {onOnboardingRequired: () => void}) {
  const [runQuery, {called, data, error}] = useLazyQuery(REQUIRED_ONBOARDING_QUERY, {fetchPolicy: 'no-cache'});
  const {requiredOnboarding, coach} = data?.me?.profile ?? {};
  const hasFailed = Boolean(error) && typeof requiredOnboarding !== 'boolean';
  useEffect(() => {
    if (hasFailed) crashReports.captureException(error, {tags: {onboardingError: 'requiredOnboarding'}});
  }, [error, hasFailed]);
  // If the coach's part failed to load, open the screen anyway: it queries the forms itself.
  const isRequired = requiredOnboarding === true && (coach?.hasPublishedOnboardingForm ?? Boolean(error));
  const notifyRequired = useEffectEvent(onOnboardingRequired);
  useEffect(() => {
    if (isRequired) notifyRequired();
  }, [isRequired]);
  return {isUnknown: called && (hasFailed || !data), isRequired, checkIfOnboardingRequired: () => void runQuery()};
}
