import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useRef, useState} from 'react';

import {RequiredOnboardingDocument as REQUIRED_ONBOARDING_QUERY} from '@/api/operations/onboarding/Onboarding.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onSecondChance} from '@/core/secondChance';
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
  const {isUnknown, checkIfOnboardingRequired} = useRequiredOnboarding({
    onOnboardingRequired: () => setIsRequired(true),
  });
  usePushPermissionOffer({onSettled: checkIfOnboardingRequired});
  useOpenInTurn(isRequired, () => navigation.navigate('StartOnboardingScreen'), {goesFirst: isUnknown || isRequired});
  return null;
}

interface RequiredOnboardingOptions {
  onOnboardingRequired: () => void;
}

/**
 * Asks the server whether the client still has to answer the coach's questions, and whether the coach has any. Without an answer
 * it asks again when the client comes back: a new client must not end up on the tabs.
 */
function useRequiredOnboarding({onOnboardingRequired}: RequiredOnboardingOptions) {
  const {query} = useApolloClient();
  const [isUnknown, setIsUnknown] = useState(false);
  const hasFailed = useRef(false);

  const check = useLatestCallback(async () => {
    setIsUnknown(true);
    hasFailed.current = false;
    try {
      const {data, error} = await query({query: REQUIRED_ONBOARDING_QUERY, errorPolicy: 'all'});
      const {requiredOnboarding, coach} = data?.me?.profile ?? {};
      if (error && typeof requiredOnboarding !== 'boolean') throw error;
      // The welcome finds out by itself which questions the coach has, and waits for the answer.
      const isRequired = requiredOnboarding === true && (coach?.hasPublishedOnboardingForm ?? Boolean(error));
      // The screen holds itself once it is there: a way back while it still loads would end the onboarding.
      if (isRequired) await getStartOnboardingScreen.preload();
      setIsUnknown(false);
      if (isRequired) onOnboardingRequired();
    } catch (error) {
      hasFailed.current = true;
      crashReports.captureException(error, {tags: {onboardingError: 'requiredOnboarding'}});
    }
  });
  useEffect(
    () =>
      onSecondChance(() => {
        if (hasFailed.current) check();
      }),
    [check],
  );
  return {isUnknown, checkIfOnboardingRequired: check};
}
