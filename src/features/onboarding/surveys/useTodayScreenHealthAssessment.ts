import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useEffect, useEffectEvent, useState} from 'react';

import {
  HealthAssessmentRequiredDocument,
  type HealthAssessmentRequiredQuery,
} from '@/api/operations/surveys/HealthAssessment.generated';
import {useCoachFeatures, useProfile} from '@/core/profile/useProfile';

import {useOpenInTurn} from '../useOpenInTurn';
import {getHealthAssessment, HEALTH_ASSESSMENT_DATA_QUERY, publishedIn} from './healthAssessmentForm';
import {isHealthAssessmentSnoozed} from './snooze';

/** Opens the health assessment by itself when the coach asks for one: at most once in the life of the Today screen. */
export function useTodayScreenHealthAssessment() {
  const {query} = useApolloClient();
  const navigation = useNavigation();
  const {locale} = useProfile();
  const {holisticHealthAssessment, healthAssessmentInterventions} = useCoachFeatures();
  /** The coach may have none in the client's language. While that is unknown, the survey waits. */
  const [form, setForm] = useState<'awaited' | 'there' | null>(null);

  const lookForForm = async () => {
    setForm('awaited');
    try {
      const variables = publishedIn(locale || 'en-US');
      const {data} = await query({query: HEALTH_ASSESSMENT_DATA_QUERY, variables, fetchPolicy: 'no-cache'});
      setForm(getHealthAssessment(data)?.sections?.length ? 'there' : null);
    } catch {
      setForm(null);
    }
  };
  const handleAnswer = useEffectEvent(({me}: HealthAssessmentRequiredQuery) => {
    const isWaitedFor = me?.profile?.healthAssessmentRequired === true && me.profile.requiredOnboarding !== true;
    const hasFeature = Boolean(holisticHealthAssessment && healthAssessmentInterventions);
    if (isWaitedFor && hasFeature && !isHealthAssessmentSnoozed()) void lookForForm();
  });
  useEffect(() => {
    query({query: HealthAssessmentRequiredDocument, fetchPolicy: 'no-cache'}).then(
      ({data}) => data && handleAnswer(data),
      () => undefined, // it is asked for with the next Today screen
    );
  }, [query]);

  useOpenInTurn(form === 'there', () => navigation.navigate('HealthAssessmentFormScreen'), {
    goesFirst: form !== null,
  });
}
