import {useApolloClient} from '@apollo/client/react';

import {
  CheckinWidget_MeasurementHistoryDocument,
  type CheckinWidget_MeasurementHistoryQuery as HistoryAnswer,
} from '@/api/operations/check-ins/CheckInHistory.generated';
import {UseCoachFormResponseData_ResponseDocument} from '@/api/operations/check-ins/CheckInResponse.generated';
import {RequiredOnboardingDocument} from '@/api/operations/onboarding/Onboarding.generated';
import {HealthAssessmentRequiredDocument} from '@/api/operations/surveys/HealthAssessment.generated';
import {NpsSurveyStatusDocument} from '@/api/operations/surveys/NpsSurvey.generated';
import {CoachFormType} from '@/api/schemaTypes.generated';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';
import {useConst} from '@/core/react/useConst';
import {type Attempt, deliver, newAttempt} from '@/shared/form';

import {mapFormDataToCoachFormPayloadInput} from '../../model/answers';
import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';

import {splitOnboardingFormValues} from './healthAssessmentSection';
import {
  useCheckInMutation,
  useHealthAssessmentMutation,
  useNpsSurveyMutation,
  useOnboardingMutation,
} from './useFormMutations';

/** Of the check-ins, when they are asked for the one that was sent. */
const latest = {input: {limit: 3}};

/** Each check-in by the id of its answers. */
const getCheckIns = (data: HistoryAnswer) =>
  data.me?.profile?.measurementHistoryWithPagination?.measurements?.flatMap(({coachFormResponseId: id}) =>
    id ? [{id}] : [],
  );

/** Answers that travel together. */
interface Letter {
  /** The form version that asked. */
  to: string;
  answers: FormAnswers;
  send: () => Promise<unknown>;
  /** Looks on the server; where it can't tell, there is none. */
  hasArrived?: () => Promise<boolean>;
}

/** Brings the answers to the server by the operation of the form's type, and never the same ones twice. */
export function useAnswerDelivery(form: Omit<RunningCoachForm, 'submitForm'>) {
  const {formType, formVersion, relatedFormVersions, responseId, metadata, keeping} = form;
  const client = useApolloClient();
  const {requiredOnboarding} = useProfile();
  const {submitCheckInForm, updateCheckInForm} = useCheckInMutation();
  const {submitOnboardingForm} = useOnboardingMutation();
  const {submitHealthAssessmentForm} = useHealthAssessmentMutation();
  const {submitNpsSurveyForm} = useNpsSurveyMutation();
  const attempts = useConst(() => new Map<string, Attempt>());

  const isOnboardingDone = async () => {
    const data = await askServer(client, RequiredOnboardingDocument, {});
    return data?.me?.profile?.requiredOnboarding === false;
  };
  const isSurveyDone = async () => {
    const data = await askServer(client, NpsSurveyStatusDocument, {});
    return Boolean(data?.me && data.me.survey?.id !== metadata?.npsSurveyId);
  };
  /** It is only open to a client of whom the coach asks one. */
  const isHealthAssessmentDone = async () => {
    const data = await askServer(client, HealthAssessmentRequiredDocument, {});
    return data?.me?.profile?.healthAssessmentRequired === false;
  };
  const isStoredAs = async (id: string, answers: FormAnswers) => {
    const data = await askServer(client, UseCoachFormResponseData_ResponseDocument, {responseId: id});
    const stored = data?.fetchCoachFormResponse ?? [];
    return mapFormDataToCoachFormPayloadInput(answers).every(({coachFormQuestionId, values}) =>
      values.every(value =>
        stored.some(one => one?.coachFormQuestionId === coachFormQuestionId && isSameValue(one.value, value)),
      ),
    );
  };

  /** One that was changed after a lost answer corrects the one that has arrived. */
  const deliverCheckIn = (answers: FormAnswers, wasSent: boolean) => {
    const list = JSON.stringify(latest);
    const attempt = attempts.get(list) ?? newAttempt();
    if (wasSent && !attempts.has(list)) attempt.known.set(list, new Set(keeping.known));
    attempts.set(list, attempt);
    const send = () => {
      keeping.markAsSent([...(attempt.known.get(list) ?? [])]);
      return submitCheckInForm(answers, formVersion.id);
    };
    return deliver(client, attempt, send, {
      creates: {
        query: CheckinWidget_MeasurementHistoryDocument,
        variables: latest,
        items: getCheckIns,
        sent: answers,
        isSame: ({id}, sent) => isStoredAs(id, sent),
        correct: ({id}) => updateCheckInForm(answers, id),
        wasSent,
      },
    });
  };

  const writeLetters = (answers: FormAnswers): Letter[] => {
    const to = formVersion.id;
    switch (formType) {
      case CoachFormType.CheckIn:
        if (!responseId) throw new Error('A new check-in has its own way');
        return [{to, answers, send: () => updateCheckInForm(answers, responseId)}];
      case CoachFormType.Onboarding: {
        const {healthAssessment} = relatedFormVersions;
        const {onboardingValues, healthAssessmentValues} = splitOnboardingFormValues(answers, formVersion);
        const onboarding: Letter = {
          to,
          answers: onboardingValues,
          send: () => submitOnboardingForm(onboardingValues, to),
          hasArrived: requiredOnboarding ? isOnboardingDone : undefined,
        };
        if (!healthAssessment) return [onboarding];
        const {id} = healthAssessment;
        const send = () => submitHealthAssessmentForm(healthAssessmentValues, id);
        return [onboarding, {to: id, answers: healthAssessmentValues, send}];
      }
      case CoachFormType.Nps:
      case CoachFormType.NpsBasic:
      case CoachFormType.NpsBootcamp:
      case CoachFormType.NpsPackage: {
        const surveyId = metadata?.npsSurveyId;
        if (!surveyId) throw new Error('A survey needs its id');
        return [{to, answers, send: () => submitNpsSurveyForm(answers, to, surveyId), hasArrived: isSurveyDone}];
      }
      case CoachFormType.HealthAssessment:
        return [{to, answers, send: () => submitHealthAssessmentForm(answers, to), hasArrived: isHealthAssessmentDone}];
      default:
        throw new Error('Invalid form type');
    }
  };

  const deliverLetter = async ({to, answers, send, hasArrived}: Letter, wasSent: boolean) => {
    const seal = JSON.stringify([to, answers]);
    const attempt = attempts.get(seal) ?? {...newAttempt(), isUncertain: wasSent};
    attempts.set(seal, attempt);
    if (attempt.isSaved) return;
    await deliver(client, attempt, send, {hasArrived});
    attempt.isSaved = true;
  };

  /** After a failure call it again: only what hasn't arrived goes out. `wasSent`: these answers went out before. */
  return async (answers: FormAnswers, wasSent: boolean) => {
    if (formType === CoachFormType.CheckIn && !responseId) return deliverCheckIn(answers, wasSent);
    keeping.markAsSent();
    // The others are waited for too: one that is still on its way would go out again with the next press.
    const results = await Promise.allSettled(writeLetters(answers).map(letter => deliverLetter(letter, wasSent)));
    const failure = results.find(({status}) => status === 'rejected');
    if (failure?.status === 'rejected') throw failure.reason;
    return undefined;
  };
}

/** The server may write a number in another way. */
const isSameValue = (one: string | null | undefined, other: string) =>
  one === other || (other.trim() !== '' && Number(one) === Number(other));
