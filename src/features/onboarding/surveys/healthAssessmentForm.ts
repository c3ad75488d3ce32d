import {
  Onboarding_Health_Assessment_Form_Data_QueryDocument as HEALTH_ASSESSMENT_DATA_QUERY,
  type Onboarding_Health_Assessment_Form_Data_QueryQuery as HealthAssessmentData,
} from '@/api/operations/surveys/HealthAssessment.generated';

export {HEALTH_ASSESSMENT_DATA_QUERY};

/** Variables for the published form in a language. */
export const getPublishedFormVariables = (locale: string | null | undefined) => ({
  filter: {published: true, locale},
  locale,
});

/** Undefined if the coach has none in the client's language. */
export const getHealthAssessment = (data: HealthAssessmentData | undefined) =>
  data?.me?.coach?.healthAssessmentForms?.[0]?.form?.formVersion;
