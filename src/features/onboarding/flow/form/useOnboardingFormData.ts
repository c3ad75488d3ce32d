import {useQuery} from '@apollo/client/react';
import {useMemo, useState} from 'react';

import {RequiredOnboardingDocument} from '@/api/operations/onboarding/Onboarding.generated';
import {Onboarding_Form_Data_QueryDocument} from '@/api/operations/onboarding/OnboardingForm.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {appendHealthAssessmentFormVersion} from '@/features/coach-forms/engine';

import {
  getHealthAssessment,
  getPublishedFormVariables,
  HEALTH_ASSESSMENT_DATA_QUERY,
} from '../../surveys/healthAssessmentForm';

/** Cache updates from other screens must not change a form while the user fills it in. */
const fetchPolicy = 'no-cache';

/** The onboarding form. If the coach uses health assessments, that one is its last section. */
export function useOnboardingFormData(formId: string, locale?: string | null) {
  if (!formId) throw new Error('formId is required');
  const {holisticHealthAssessment: hasHealthAssessment} = useCoachFeatures();
  const form = useQuery(Onboarding_Form_Data_QueryDocument, {variables: {formId, locale}, fetchPolicy});
  const healthAssessment = useQuery(HEALTH_ASSESSMENT_DATA_QUERY, {
    variables: getPublishedFormVariables(locale),
    fetchPolicy,
    skip: !hasHealthAssessment,
  });
  // Only the first response counts: a later one must not close a form that the client is filling in.
  const [isRequired, setIsRequired] = useState<boolean>();
  const required = useQuery(RequiredOnboardingDocument, {fetchPolicy, skip: isRequired !== undefined});
  const latest = required.data?.me?.profile?.requiredOnboarding;
  if (isRequired === undefined && typeof latest === 'boolean') setIsRequired(latest);

  const onboardingFormVersion = form.data?.fetchCoachForm?.formVersion ?? undefined;
  const healthAssessmentFormVersion = getHealthAssessment(healthAssessment.data) ?? undefined;
  const formVersion = useMemo(
    () =>
      onboardingFormVersion && healthAssessmentFormVersion
        ? appendHealthAssessmentFormVersion(onboardingFormVersion, healthAssessmentFormVersion)
        : onboardingFormVersion,
    [onboardingFormVersion, healthAssessmentFormVersion],
  );

  const loading = form.loading || healthAssessment.loading || required.loading;
  const error = form.error ?? healthAssessment.error ?? required.error;
  const sections = formVersion?.sections ?? [];
  return {
    loading,
    error,
    /** The server already has the answers, even if the app never got the response. */
    isAnswered: isRequired === false,
    hasData: !loading && !error && sections.length > 0,
    sections,
    formVersion,
    healthAssessmentFormVersion,
    /** The language of the form, which may differ from the app's. */
    locale: form.data?.fetchCoachForm?.locale,
    profile: {firstName: form.data?.me?.profile?.firstName ?? ''},
    refetch: () => {
      const queries = hasHealthAssessment ? [form, required, healthAssessment] : [form, required];
      void Promise.allSettled(queries.map(query => query.refetch()));
    },
  };
}
