/*
 * Turns the answers of a form into the requests that bring them to the server, chosen by the
 * form's type. Each request pairs a mutation with its answers and the id it is sent under, and may
 * carry a check that asks the server whether those answers have arrived. The hook prepares the
 * mutations and one advance query, and the function it returns builds the list without sending
 * anything. Forms that can't be submitted this way throw while the list is being built.
 */
import {useApolloClient, useQuery} from '@apollo/client/react';

import {HealthAssessmentRequiredDocument} from '@/api/operations/surveys/HealthAssessment.generated';
import {NpsSurveyStatusDocument} from '@/api/operations/surveys/NpsSurvey.generated';
import {CoachFormType} from '@/api/schemaTypes.generated';
import {queryUncached} from '@/core/graphql/queryUncached';

import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';

import {splitOnboardingFormValues} from './healthAssessmentSection';
import {
  useCheckInMutation,
  useHealthAssessmentMutation,
  useNpsSurveyMutation,
  useOnboardingMutation,
} from './useFormMutations';

export interface AnswerRequest {
  submit: (answers: FormAnswers, id: string) => Promise<unknown>;
  answers: FormAnswers;
  /** Id of the form version, or of the response being edited. */
  id: string;
  /** Checks whether the server has the answers. Undefined if that can't be checked. */
  isApplied?: () => Promise<boolean>;
}

/** Returns the requests that submit a form. Onboarding with a health assessment takes two. */
export function useAnswerRequests({
  formType,
  formVersion,
  relatedFormVersions,
  responseId,
  metadata,
}: Omit<RunningCoachForm, 'submitForm'>) {
  const client = useApolloClient();
  const {updateCheckInForm} = useCheckInMutation();
  const {submitOnboardingForm} = useOnboardingMutation();
  const {submitHealthAssessmentForm} = useHealthAssessmentMutation();
  const {submitNpsSurveyForm} = useNpsSurveyMutation();
  const assessmentId = relatedFormVersions.healthAssessment?.id;
  // The server only reports the arrival of a required assessment, so check in advance if it's required.
  const {data} = useQuery(HealthAssessmentRequiredDocument, {skip: !assessmentId, fetchPolicy: 'no-cache'});
  // Stays false while the query is skipped or still loading, and the assessment then gets no
  // isApplied check.
  const isAssessmentRequired = data?.me?.profile?.healthAssessmentRequired === true;

  /** The server marks a form as required until it has received the answers. */
  const isNoLongerRequired = (flag: 'requiredOnboarding' | 'healthAssessmentRequired') => async () =>
    (await queryUncached(client, HealthAssessmentRequiredDocument, {}))?.me?.profile?.[flag] === false;

  return (answers: FormAnswers): AnswerRequest[] => {
    const {id} = formVersion;
    switch (formType) {
      case CoachFormType.CheckIn:
        // A new check-in has no response to update, so it leaves the switch and ends in the error
        // below.
        if (!responseId) break;
        return [{submit: updateCheckInForm, answers, id: responseId}];
      case CoachFormType.Onboarding: {
        const {onboardingValues, healthAssessmentValues} = splitOnboardingFormValues(answers, formVersion);
        // The check compares with false, so a missing profile doesn't count as applied.
        const isApplied = isNoLongerRequired('requiredOnboarding');
        const onboarding = {submit: submitOnboardingForm, answers: onboardingValues, id, isApplied};
        if (!assessmentId) return [onboarding];
        // The assessment's questions were shown inside the onboarding form but belong to another
        // form version, so their answers go out under that version's id.
        const assessment = {
          submit: submitHealthAssessmentForm,
          answers: healthAssessmentValues,
          id: assessmentId,
          isApplied: isAssessmentRequired ? isNoLongerRequired('healthAssessmentRequired') : undefined,
        };
        return [onboarding, assessment];
      }
      case CoachFormType.HealthAssessment:
        return [
          {submit: submitHealthAssessmentForm, answers, id, isApplied: isNoLongerRequired('healthAssessmentRequired')},
        ];
      case CoachFormType.Nps:
      case CoachFormType.NpsBasic:
      case CoachFormType.NpsBootcamp:
      case CoachFormType.NpsPackage: {
        const surveyId = metadata?.npsSurveyId;
        if (!surveyId) throw new Error('npsSurveyId is required');
        // The survey counts as answered once the server offers none or a different one. For
        // surveyId "a", a survey "b" or no survey gives true, while "a" gives false. Without a
        // client in the response, nothing is known and the result is false.
        const isApplied = async () => {
          const me = (await queryUncached(client, NpsSurveyStatusDocument, {}))?.me;
          return Boolean(me && me.survey?.id !== surveyId);
        };
        // Binds the survey id, because AnswerRequest calls submit with just the answers and one
        // id.
        const submit = (answers: FormAnswers, versionId: string) => submitNpsSurveyForm(answers, versionId, surveyId);
        return [{submit, answers, id, isApplied}];
      }
    }
    throw new Error('Invalid form type');
  };
}
