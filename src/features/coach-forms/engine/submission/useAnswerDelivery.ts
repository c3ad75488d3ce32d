import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {CheckinWidget_MeasurementHistoryDocument} from '@/api/operations/check-ins/CheckInHistory.generated';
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
  const {formType, formVersion, relatedFormVersions, responseId, metadata, startAt} = form;
  const client = useApolloClient();
  const {requiredOnboarding} = useProfile();
  const {submitCheckInForm, updateCheckInForm} = useCheckInMutation();
  const {submitOnboardingForm} = useOnboardingMutation();
  const {submitHealthAssessmentForm} = useHealthAssessmentMutation();
  const {submitNpsSurveyForm} = useNpsSurveyMutation();
  /** Of the last try. */
  const letters = useRef<Letter[]>([]);
  const arrived = useRef(new Set<string>());

  const hasNewCheckIn = async () => {
    const data = await askServer(client, CheckinWidget_MeasurementHistoryDocument, {input: {limit: 3}});
    const measurements = data?.me?.profile?.measurementHistoryWithPagination?.measurements;
    return Boolean(
      measurements?.some(one => one.coachFormResponseId && one.measuredAt && Date.parse(one.measuredAt) >= startAt),
    );
  };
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

  const writeLetters = (answers: FormAnswers): Letter[] => {
    const to = formVersion.id;
    switch (formType) {
      case CoachFormType.CheckIn:
        return [
          responseId
            ? {to, answers, send: () => updateCheckInForm(answers, responseId)}
            : {to, answers, send: () => submitCheckInForm(answers, to), hasArrived: hasNewCheckIn},
        ];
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

  const sealOf = ({to, answers}: Letter) => JSON.stringify([to, answers]);
  const isUnderWay = (letter: Letter) => !arrived.current.has(sealOf(letter));
  const markArrived = (letter: Letter) => arrived.current.add(sealOf(letter));

  const lookForMissing = () =>
    Promise.all(
      letters.current.filter(isUnderWay).map(async letter => {
        if (await letter.hasArrived?.()) markArrived(letter);
      }),
    );

  return {
    /** After a failure call it again: only what hasn't arrived goes out. */
    deliver: async (answers: FormAnswers, wasSent: boolean) => {
      const isFirstTry = letters.current.length === 0;
      letters.current = writeLetters(answers);
      // The app has ended before the server's answer came.
      if (wasSent && isFirstTry) await lookForMissing();
      // The others are waited for too: one that is still on its way would go out again with the next press.
      const results = await Promise.allSettled(
        letters.current.filter(isUnderWay).map(async letter => {
          await letter.send();
          markArrived(letter);
        }),
      );
      const failure = results.find(({status}) => status === 'rejected');
      if (failure?.status === 'rejected') throw failure.reason;
    },
    /** Whether everything of the last try is on the server after all. */
    hasArrived: async () => {
      await lookForMissing();
      return letters.current.length > 0 && !letters.current.some(isUnderWay);
    },
  };
}
