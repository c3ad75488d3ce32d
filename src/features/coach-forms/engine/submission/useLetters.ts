/*
 * Packs a form's answers into letters, each with a function that sends it and, where the server
 * can tell, one that looks whether it has arrived. The form's type decides which mutation and
 * which check a letter gets. Onboarding may give two letters, since an included health assessment
 * is a form version of its own. Building letters sends nothing, so the caller decides when to send
 * and when to look.
 */
import {useApolloClient} from '@apollo/client/react';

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
export interface Letter {
  /** The form version that asked. */
  to: string;
  answers: FormAnswers;
  /**
   * Takes no arguments: the answers are bound when the letter is written, so sending it again
   * sends the same content.
   */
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
    // Done means that the server no longer offers this survey. With npsSurveyId "a", no survey or
    // a survey "b" gives true, and "a" gives false. If me is missing, the result is false, so an
    // empty response isn't taken for an arrival.
    isSurveyDone: async () => {
      const me = (await askServer(client, NpsSurveyStatusDocument, {}))?.me;
      return Boolean(me && me.survey?.id !== npsSurveyId);
    },
  };
}

/** Gives what puts a form's answers into letters, each with the operation of the form's type. */
export function useLetters({
  formType,
  formVersion,
  relatedFormVersions,
  responseId,
  metadata,
}: Omit<RunningCoachForm, 'submitForm'>) {
  const npsSurveyId = metadata?.npsSurveyId;
  // Read from the profile before sending, because a later "not required" only proves an arrival if
  // onboarding was required until then.
  const {requiredOnboarding} = useProfile();
  const {isOnboardingDone, isHealthAssessmentDone, isSurveyDone} = useDoneForms(npsSurveyId);
  const {updateCheckInForm} = useCheckInMutation();
  const {submitOnboardingForm} = useOnboardingMutation();
  const {submitHealthAssessmentForm} = useHealthAssessmentMutation();
  const {submitNpsSurveyForm} = useNpsSurveyMutation();
  const to = formVersion.id;

  // Splits the answers by the section their questions came from. The onboarding letter comes
  // first, and the assessment letter is added only if a related assessment version exists. That
  // second letter has no hasArrived, so its sender can't look it up.
  const writeOnboarding = (all: FormAnswers): Letter[] => {
    const {onboardingValues, healthAssessmentValues} = splitOnboardingFormValues(all, formVersion);
    const assessment = relatedFormVersions.healthAssessment?.id;
    return [
      {
        to,
        answers: onboardingValues,
        send: () => submitOnboardingForm(onboardingValues, to),
        hasArrived: requiredOnboarding ? isOnboardingDone : undefined,
      },
      ...(assessment
        ? [
            {
              to: assessment,
              answers: healthAssessmentValues,
              send: () => submitHealthAssessmentForm(healthAssessmentValues, assessment),
            },
          ]
        : []),
    ];
  };

  return (answers: FormAnswers): Letter[] => {
    switch (formType) {
      case CoachFormType.CheckIn:
        // A new check-in has no response to update. It leaves the switch and reaches the error at
        // the end.
        if (!responseId) break;
        return [{to, answers, send: () => updateCheckInForm(answers, responseId)}];
      case CoachFormType.Onboarding:
        return writeOnboarding(answers);
      case CoachFormType.HealthAssessment:
        return [{to, answers, send: () => submitHealthAssessmentForm(answers, to), hasArrived: isHealthAssessmentDone}];
      case CoachFormType.Nps:
      case CoachFormType.NpsBasic:
      case CoachFormType.NpsBootcamp:
      case CoachFormType.NpsPackage:
        // Checked while the letters are being written, so a missing id fails before anything is
        // sent. It also narrows the type for the call below.
        if (!npsSurveyId) throw new Error('A survey needs its id');
        return [{to, answers, send: () => submitNpsSurveyForm(answers, to, npsSurveyId), hasArrived: isSurveyDone}];
    }
    // Reached by a check-in without a response and by form types that have no case above.
    throw new Error('Invalid form type');
  };
}
