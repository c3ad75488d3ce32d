import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {Onboarding_Form_Data_QueryDocument} from '@/api/operations/onboarding/OnboardingForm.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {appendHealthAssessmentFormVersion} from '@/features/coach-forms/engine';

import {getHealthAssessment, HEALTH_ASSESSMENT_DATA_QUERY, publishedIn} from '../../surveys/healthAssessmentForm';

/** Past the cache: nothing that another screen loads may change a form while it is being filled in. */
const fetchPolicy = 'no-cache';

/** The coach's onboarding form, with the whole health assessment as its last section where the coach uses one. */
export function useOnboardingFormData(formId: string, locale?: string | null) {
  if (!formId) throw new Error('formId is required');
  const {holisticHealthAssessment: hasHealthAssessment} = useCoachFeatures();
  const form = useQuery(Onboarding_Form_Data_QueryDocument, {variables: {formId, locale}, fetchPolicy});
  const healthAssessment = useQuery(HEALTH_ASSESSMENT_DATA_QUERY, {
    variables: publishedIn(locale),
    fetchPolicy,
    skip: !hasHealthAssessment,
  });

  const ownVersion = form.data?.fetchCoachForm?.formVersion ?? undefined;
  const healthAssessmentFormVersion = getHealthAssessment(healthAssessment.data) ?? undefined;
  const formVersion = useMemo(
    () =>
      ownVersion && healthAssessmentFormVersion
        ? appendHealthAssessmentFormVersion(ownVersion, healthAssessmentFormVersion)
        : ownVersion,
    [ownVersion, healthAssessmentFormVersion],
  );

  const loading = form.loading || healthAssessment.loading;
  const error = form.error ?? healthAssessment.error;
  const sections = formVersion?.sections ?? [];
  return {
    loading,
    error,
    hasData: !loading && !error && sections.length > 0,
    sections,
    formVersion,
    healthAssessmentFormVersion,
    /** The form's own: the client answers in the language in which the coach asks. */
    locale: form.data?.fetchCoachForm?.locale,
    profile: {firstName: form.data?.me?.profile?.firstName ?? ''},
    /** Both ask for the same as before. */
    refetch: () => {
      const queries = hasHealthAssessment ? [form, healthAssessment] : [form];
      void Promise.allSettled(queries.map(query => query.refetch()));
    },
  };
}
