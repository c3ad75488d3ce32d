/*
 * Wraps the mutations for check-ins, onboarding, health assessments and NPS surveys in hooks that
 * return plain async functions. Submitting sends the form version's id together with the answers
 * in payload form, while editing a check-in names the existing response instead. The functions
 * return the promise of mutate, so callers handle the outcome.
 */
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

// Call these within `useSave`, which prevents duplicate submissions.

const toInput = (answers: FormAnswers, coachFormVersionId: string) => ({
  coachFormVersionId,
  data: mapFormDataToCoachFormPayloadInput(answers),
});

export function useCheckInMutation() {
  // mutate can be taken off the client because ApolloClient binds it to the instance.
  const {mutate} = useApolloClient();
  return {
    submitCheckInForm: (answers: FormAnswers, versionId: string) =>
      mutate({mutation: CheckInForm_SubmitFormDocument, variables: {input: toInput(answers, versionId)}}),
    // Expects the id of a response, not of a form version. Only this mutation and the survey
    // dismissal set canRetry: repeating either aims at the same response or survey, whereas the
    // submit mutations go without it.
    updateCheckInForm: (answers: FormAnswers, coachFormResponseId: string) =>
      mutate({
        mutation: EditCheckinResponseDocument,
        variables: {input: {coachFormResponseId, data: mapFormDataToCoachFormPayloadInput(answers, true)}},
        context: {canRetry: true},
      }),
  };
}

export function useOnboardingMutation() {
  const {mutate} = useApolloClient();
  return {
    submitOnboardingForm: (answers: FormAnswers, versionId: string) =>
      mutate({mutation: OnboardingForm_SubmitFormDocument, variables: {input: toInput(answers, versionId)}}),
  };
}

export function useHealthAssessmentMutation() {
  const {mutate} = useApolloClient();
  return {
    submitHealthAssessmentForm: (answers: FormAnswers, versionId: string) =>
      mutate({
        mutation: HealthAssessmentForm_SubmitFormDocument,
        variables: {input: toInput(answers, versionId)},
      }),
  };
}

export function useNpsSurveyMutation() {
  const {mutate} = useApolloClient();
  return {
    // The survey id travels beside the form version, because it identifies the survey being
    // answered and not the questions.
    submitNpsSurveyForm: (answers: FormAnswers, versionId: string, surveyId: string) =>
      mutate({
        mutation: NpsForm_SubmitFormDocument,
        variables: {input: {surveyId, ...toInput(answers, versionId)}},
      }),
    // Here the survey id is a variable of its own, not part of an input object.
    dismissNpsSurvey: (surveyId: string) =>
      mutate({mutation: Nps_DismissSurveyDocument, variables: {surveyId}, context: {canRetry: true}}),
  };
}
