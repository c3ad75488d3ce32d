import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {HealthAssessmentRequiredDocument} from '@/api/operations/surveys/HealthAssessment.generated';
import {useCoachFeatures, useProfile} from '@/core/profile/useProfile';

import {useAutoOpenScreen} from '../useAutoOpenScreen';
import {getHealthAssessment, HEALTH_ASSESSMENT_DATA_QUERY, publishedIn} from './healthAssessmentForm';
import {isHealthAssessmentSnoozed} from './snooze';

/** Opens the health assessment by itself when the coach asks for one: at most once in the life of the Today screen. */
export function useTodayScreenHealthAssessment() {
  const navigation = useNavigation();
  const {locale} = useProfile();
  const {holisticHealthAssessment, healthAssessmentInterventions} = useCoachFeatures();
  const [isSnoozed] = useState(isHealthAssessmentSnoozed);
  const {data} = useQuery(HealthAssessmentRequiredDocument, {fetchPolicy: 'no-cache'});
  const {healthAssessmentRequired, requiredOnboarding} = data?.me?.profile ?? {};
  const hasFeature = Boolean(holisticHealthAssessment && healthAssessmentInterventions);
  const isRequired = healthAssessmentRequired === true && requiredOnboarding !== true && hasFeature && !isSnoozed;

  // The coach may have none in the client's language. While that is unknown, the survey waits.
  const form = useQuery(HEALTH_ASSESSMENT_DATA_QUERY, {
    variables: publishedIn(locale || 'en-US'),
    fetchPolicy: 'no-cache',
    skip: !isRequired,
  });
  const isThere = isRequired && Boolean(getHealthAssessment(form.data)?.sections?.length);
  useAutoOpenScreen(isThere, () => navigation.navigate('HealthAssessmentFormScreen'), {
    hasPriority: isThere || form.loading,
  });
}
