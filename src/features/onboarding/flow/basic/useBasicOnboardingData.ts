import {useQuery} from '@apollo/client/react';

import {Basic_Onboarding_Form_DataDocument} from '@/api/operations/onboarding/OnboardingForm.generated';
import {CoachFormSectionType, FormBlockType} from '@/api/schemaTypes.generated';

/** What every coach's automatically made form asks of the body. */
export function useBasicOnboardingData(coachId: string) {
  const {data, error, loading, refetch} = useQuery(Basic_Onboarding_Form_DataDocument, {
    variables: {coachId, filter: {isAutomaticallyGenerated: true}},
    // Past the cache: nothing that another screen loads may change the form while it is being filled in.
    fetchPolicy: 'no-cache',
  });
  const formVersion = data?.coach?.onboardingForms?.[0]?.form?.formVersion;
  const section = formVersion?.sections?.find(({type}) => type === CoachFormSectionType.Physiology);
  return {
    loading,
    error,
    block: section?.blocks?.find(({type}) => type === FormBlockType.Physiology),
    coachFormVersionId: formVersion?.id,
    refetch: () => void refetch().catch(() => undefined),
  };
}
