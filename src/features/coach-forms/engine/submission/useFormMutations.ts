import {useApolloClient} from '@apollo/client/react';

import {
  CheckInForm_SubmitFormDocument,
  EditCheckinResponseDocument,
} from '@/api/operations/check-ins/CheckInForm.generated';
import {OnboardingForm_SubmitFormDocument} from '@/api/operations/onboarding/OnboardingForm.generated';
import {HealthAssessmentForm_SubmitFormDocument} from '@/api/operations/surveys/HealthAssessment.generated';
import {Nps_DismissSurveyDocument, NpsForm_SubmitFormDocument} from '@/api/operations/surveys/NpsSurvey.generated';

import {mapFormDataToCoachFormPayloadInput} from '../../model/answers';
import type {FormAnswers} from '../../model/form.types';

// Each of these fails unless the server has done it. Send them with `useSave`: one press, one write.

function ensureDone({data}: {data?: object | null}) {
  if (Object.values(data ?? {}).includes(false)) throw new Error('The server did not accept the answers');
}

const toInput = (answers: FormAnswers, coachFormVersionId: string) => ({
  coachFormVersionId,
  data: mapFormDataToCoachFormPayloadInput(answers),
});

export function useCheckInMutation() {
  const {mutate} = useApolloClient();
  return {
    submitCheckInForm: async (answers: FormAnswers, versionId: string) =>
      ensureDone(
        await mutate({mutation: CheckInForm_SubmitFormDocument, variables: {input: toInput(answers, versionId)}}),
      ),
    updateCheckInForm: async (answers: FormAnswers, coachFormResponseId: string) =>
      ensureDone(
        await mutate({
          mutation: EditCheckinResponseDocument,
          variables: {input: {coachFormResponseId, data: mapFormDataToCoachFormPayloadInput(answers, true)}},
          context: {isRepeatable: true},
        }),
      ),
  };
}

export function useOnboardingMutation() {
  const {mutate} = useApolloClient();
  return {
    submitOnboardingForm: async (answers: FormAnswers, versionId: string) =>
      ensureDone(
        await mutate({mutation: OnboardingForm_SubmitFormDocument, variables: {input: toInput(answers, versionId)}}),
      ),
  };
}

export function useHealthAssessmentMutation() {
  const {mutate} = useApolloClient();
  return {
    submitHealthAssessmentForm: async (answers: FormAnswers, versionId: string) =>
      ensureDone(
        await mutate({
          mutation: HealthAssessmentForm_SubmitFormDocument,
          variables: {input: toInput(answers, versionId)},
        }),
      ),
  };
}

export function useNpsSurveyMutation() {
  const {mutate} = useApolloClient();
  return {
    submitNpsSurveyForm: async (answers: FormAnswers, versionId: string, surveyId: string) =>
      ensureDone(
        await mutate({
          mutation: NpsForm_SubmitFormDocument,
          variables: {input: {surveyId, ...toInput(answers, versionId)}},
        }),
      ),
    dismissNpsSurvey: async (surveyId: string) =>
      ensureDone(
        await mutate({mutation: Nps_DismissSurveyDocument, variables: {surveyId}, context: {isRepeatable: true}}),
      ),
  };
}
