import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {HealthAssessmentRequiredDocument} from '@/api/operations/surveys/HealthAssessment.generated';
import {NpsSurveyStatusDocument} from '@/api/operations/surveys/NpsSurvey.generated';
import {useCoachFeatures, useProfile} from '@/core/profile/useProfile';

import {useAutoOpenScreen} from '../useAutoOpenScreen';
import {getHealthAssessment, getPublishedFormVariables, HEALTH_ASSESSMENT_DATA_QUERY} from './healthAssessmentForm';
import {isHealthAssessmentSnoozed, isNpsSurveySnoozed} from './snooze';

/**
 * Opens surveys from the Today screen, one at a time. Renders nothing, so that focus changes don't re-render the
 * screen.
 */
export function TodaySurveys() {
  useTodayScreenHealthAssessment();
  useTodayScreenNpsSurvey();
  return null;
}

/** Opens a required health assessment automatically, at most once per mount. */
function useTodayScreenHealthAssessment() {
  const navigation = useNavigation();
  const {locale} = useProfile();
  const {holisticHealthAssessment, healthAssessmentInterventions} = useCoachFeatures();
  const [isSnoozed] = useState(isHealthAssessmentSnoozed);
  const {data} = useQuery(HealthAssessmentRequiredDocument, {fetchPolicy: 'no-cache'});
  const {healthAssessmentRequired, requiredOnboarding} = data?.me?.profile ?? {};
  const hasFeature = Boolean(holisticHealthAssessment && healthAssessmentInterventions);
  const isRequired = healthAssessmentRequired === true && requiredOnboarding !== true && hasFeature && !isSnoozed;

  // The coach may have no form in the client's language. The NPS survey waits until this is known.
  const form = useQuery(HEALTH_ASSESSMENT_DATA_QUERY, {
    variables: getPublishedFormVariables(locale || 'en-US'),
    fetchPolicy: 'no-cache',
    skip: !isRequired,
  });
  const isDue = isRequired && Boolean(getHealthAssessment(form.data)?.sections?.length);
  useAutoOpenScreen(isDue, () => navigation.navigate('HealthAssessmentFormScreen'), {
    hasPriority: isDue || form.loading,
  });
}

/** Opens a pending survey automatically, at most once per mount, unless it was snoozed today. */
function useTodayScreenNpsSurvey() {
  const navigation = useNavigation();
  const [isSnoozed] = useState(isNpsSurveySnoozed);
  const {data} = useQuery(NpsSurveyStatusDocument, {fetchPolicy: 'no-cache', skip: isSnoozed});
  const {id: surveyId, formId} = data?.me?.survey ?? {};
  useAutoOpenScreen(Boolean(surveyId && formId), () => {
    if (surveyId && formId) navigation.navigate('NpsSurveyScreen', {surveyId, formId});
  });
}
