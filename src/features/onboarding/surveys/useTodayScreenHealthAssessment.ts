import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useEffectEvent, useState} from 'react';

import {
  HealthAssessmentRequiredDocument,
  type HealthAssessmentRequiredQuery,
} from '@/api/operations/surveys/HealthAssessment.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';

import {useOpenInTurn} from '../useOpenInTurn';
import {isHealthAssessmentSnoozed} from './snooze';

/** Opens the health assessment by itself when the coach asks for one: at most once in the life of the Today screen. */
export function useTodayScreenHealthAssessment() {
  const {query} = useApolloClient();
  const navigation = useNavigation();
  const {holisticHealthAssessment, healthAssessmentInterventions} = useCoachFeatures();
  const [isDue, setIsDue] = useState(false);

  const handleAnswer = useEffectEvent(({me}: HealthAssessmentRequiredQuery) => {
    const isRequired = me?.profile?.healthAssessmentRequired === true && me.profile.requiredOnboarding !== true;
    const hasFeature = Boolean(holisticHealthAssessment && healthAssessmentInterventions);
    setIsDue(isRequired && hasFeature && !isHealthAssessmentSnoozed());
  });
  useEffect(() => {
    query({query: HealthAssessmentRequiredDocument, fetchPolicy: 'no-cache'}).then(
      ({data}) => data && handleAnswer(data),
      () => undefined, // it is asked for with the next Today screen
    );
  }, [query]);

  useOpenInTurn(isDue, () => navigation.navigate('HealthAssessmentFormScreen'));
}
