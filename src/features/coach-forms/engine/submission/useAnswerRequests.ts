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

/** One request to the server: the answers to one form. */
export interface AnswerRequest {
  submit: (answers: FormAnswers, id: string) => Promise<unknown>;
  answers: FormAnswers;
  /** Of the form's version, or of the sent answers that are changed. */
  id: string;
  /** Looks on the server; where it can't tell, there is none. */
  hasArrived?: () => Promise<boolean>;
}

/** Gives the requests that bring a form's answers to the server, each with the operation of the form's type. */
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
  // Asked as the form opens: only of an assessment that the coach waits for does the server tell later that it has arrived.
  const {data} = useQuery(HealthAssessmentRequiredDocument, {skip: !assessmentId, fetchPolicy: 'no-cache'});
  const isAssessmentAwaited = data?.me?.profile?.healthAssessmentRequired === true;

  /** The server waits for a form until it has the answers, and the app opens it no longer than that. */
  const isNoLonger = (flag: 'requiredOnboarding' | 'healthAssessmentRequired') => async () =>
    (await queryUncached(client, HealthAssessmentRequiredDocument, {}))?.me?.profile?.[flag] === false;

  return (answers: FormAnswers): AnswerRequest[] => {
    const {id} = formVersion;
    switch (formType) {
      case CoachFormType.CheckIn:
        if (!responseId) break;
        return [{submit: updateCheckInForm, answers, id: responseId}];
      case CoachFormType.Onboarding: {
        const {onboardingValues, healthAssessmentValues} = splitOnboardingFormValues(answers, formVersion);
        const hasArrived = isNoLonger('requiredOnboarding');
        const onboarding = {submit: submitOnboardingForm, answers: onboardingValues, id, hasArrived};
        if (!assessmentId) return [onboarding];
        const assessment = {
          submit: submitHealthAssessmentForm,
          answers: healthAssessmentValues,
          id: assessmentId,
          hasArrived: isAssessmentAwaited ? isNoLonger('healthAssessmentRequired') : undefined,
        };
        return [onboarding, assessment];
      }
      case CoachFormType.HealthAssessment:
        return [{submit: submitHealthAssessmentForm, answers, id, hasArrived: isNoLonger('healthAssessmentRequired')}];
      case CoachFormType.Nps:
      case CoachFormType.NpsBasic:
      case CoachFormType.NpsBootcamp:
      case CoachFormType.NpsPackage: {
        const surveyId = metadata?.npsSurveyId;
        if (!surveyId) throw new Error('A survey needs its id');
        const hasArrived = async () => {
          const me = (await queryUncached(client, NpsSurveyStatusDocument, {}))?.me;
          return Boolean(me && me.survey?.id !== surveyId);
        };
        const submit = (own: FormAnswers, versionId: string) => submitNpsSurveyForm(own, versionId, surveyId);
        return [{submit, answers, id, hasArrived}];
      }
    }
    throw new Error('Invalid form type');
  };
}
