import {
  Onboarding_Health_Assessment_Form_Data_QueryDocument as HEALTH_ASSESSMENT_DATA_QUERY,
  type Onboarding_Health_Assessment_Form_Data_QueryQuery as HealthAssessmentData,
} from '@/api/operations/surveys/HealthAssessment.generated';

export {HEALTH_ASSESSMENT_DATA_QUERY};

/** Asks for what the coach has published in a language. */
export const publishedIn = (locale: string | null | undefined) => ({filter: {published: true, locale}, locale});

/** The health assessment that clients are asked; nothing where the coach has none in their language. */
export const getHealthAssessment = (data: HealthAssessmentData | undefined) =>
  data?.me?.coach?.healthAssessmentForms?.[0]?.form?.formVersion;
