import {useApolloClient, useQuery} from '@apollo/client/react';
import {useState} from 'react';

import {RequiredOnboardingDocument} from '@/api/operations/onboarding/Onboarding.generated';
import {HealthAssessmentRequiredDocument} from '@/api/operations/surveys/HealthAssessment.generated';
import {NpsSurveyStatusDocument} from '@/api/operations/surveys/NpsSurvey.generated';
import {CoachFormType} from '@/api/schemaTypes.generated';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';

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
  /** The version of the form. */
  versionId: string;
  answers: FormAnswers;
  send: () => Promise<unknown>;
  /** Looks on the server; where it can't tell, there is none. */
  hasArrived?: () => Promise<boolean>;
}

/** Whether the server still waits for a form: it asks nobody twice. */
function useDoneForms(npsSurveyId: string | undefined) {
  const client = useApolloClient();
  return {
    isOnboardingDone: async () =>
      (await askServer(client, RequiredOnboardingDocument, {}))?.me?.profile?.requiredOnboarding === false,
    /** It is only open to a client of whom the coach asks one. */
    isHealthAssessmentDone: async () =>
      (await askServer(client, HealthAssessmentRequiredDocument, {}))?.me?.profile?.healthAssessmentRequired === false,
    isSurveyDone: async () => {
      const me = (await askServer(client, NpsSurveyStatusDocument, {}))?.me;
      return Boolean(me && me.survey?.id !== npsSurveyId);
    },
  };
}

/**
 * Whether the coach waits for the health assessment that stands inside an onboarding form, as it was when the form was opened.
 * Only then does the server tell later that it has arrived.
 */
function useIsAssessmentAwaited(isInside: boolean) {
  const {data} = useQuery(HealthAssessmentRequiredDocument, {skip: !isInside, fetchPolicy: 'no-cache'});
  return data?.me?.profile?.healthAssessmentRequired === true;
}

/** Gives the requests that bring a form's answers to the server, each with the operation of the form's type. */
export function useAnswerRequests({
  formType,
  formVersion,
  relatedFormVersions,
  responseId,
  metadata,
}: Omit<RunningCoachForm, 'submitForm'>) {
  const npsSurveyId = metadata?.npsSurveyId;
  const {requiredOnboarding} = useProfile();
  /** As it was when the form was opened: the profile may hear that the answers have arrived before the client does. */
  const [isOnboardingAwaited] = useState(requiredOnboarding);
  const {isOnboardingDone, isHealthAssessmentDone, isSurveyDone} = useDoneForms(npsSurveyId);
  const {updateCheckInForm} = useCheckInMutation();
  const {submitOnboardingForm} = useOnboardingMutation();
  const {submitHealthAssessmentForm} = useHealthAssessmentMutation();
  const {submitNpsSurveyForm} = useNpsSurveyMutation();
  const versionId = formVersion.id;
  const assessmentId = relatedFormVersions.healthAssessment?.id;
  const isAssessmentAwaited = useIsAssessmentAwaited(assessmentId !== undefined);

  const splitOnboarding = (all: FormAnswers): AnswerRequest[] => {
    const {onboardingValues, healthAssessmentValues} = splitOnboardingFormValues(all, formVersion);
    const onboarding = {
      versionId,
      answers: onboardingValues,
      send: () => submitOnboardingForm(onboardingValues, versionId),
      hasArrived: isOnboardingAwaited ? isOnboardingDone : undefined,
    };
    if (!assessmentId) return [onboarding];
    const assessment = {
      versionId: assessmentId,
      answers: healthAssessmentValues,
      send: () => submitHealthAssessmentForm(healthAssessmentValues, assessmentId),
      hasArrived: isAssessmentAwaited ? isHealthAssessmentDone : undefined,
    };
    return [onboarding, assessment];
  };

  return (answers: FormAnswers): AnswerRequest[] => {
    const request = {versionId, answers};
    switch (formType) {
      case CoachFormType.CheckIn:
        if (!responseId) break;
        return [{...request, send: () => updateCheckInForm(answers, responseId)}];
      case CoachFormType.Onboarding:
        return splitOnboarding(answers);
      case CoachFormType.HealthAssessment:
        return [
          {
            ...request,
            send: () => submitHealthAssessmentForm(answers, versionId),
            hasArrived: isHealthAssessmentDone,
          },
        ];
      case CoachFormType.Nps:
      case CoachFormType.NpsBasic:
      case CoachFormType.NpsBootcamp:
      case CoachFormType.NpsPackage:
        if (!npsSurveyId) throw new Error('A survey needs its id');
        return [
          {
            ...request,
            send: () => submitNpsSurveyForm(answers, versionId, npsSurveyId),
            hasArrived: isSurveyDone,
          },
        ];
    }
    throw new Error('Invalid form type');
  };
}
