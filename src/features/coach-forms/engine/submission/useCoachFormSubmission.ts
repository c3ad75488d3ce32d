import {CombinedGraphQLErrors} from '@apollo/client';
import {useRef} from 'react';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {type AnalyticsEvent, useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useIsMounted} from '@/core/react/useIsMounted';
import {MobileAppDebugLogMessage, useMobileAppDebugLog} from '@/core/useMobileAppDebugLog';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {useProgressPicturesUpload} from '@/shared/media';
import {Dialog} from '@/ui';

import {checkInQueries} from '../../model/checkInQueries';
import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';
import {useWeightGoal} from '../../weight-goal/useWeightGoal';

import {formHasBodyMeasurementBlock, getAnswersToSend} from './answersToSend';
import {getNpsRatingResponseValue} from './getNpsRatingResponseValue';
import {useSubmitAnswers} from './useSubmitAnswers';

type SubmittedForm = Omit<RunningCoachForm, 'submitForm'>;

type Step = 'progressPictureUpload' | 'formSubmit';

/** What support needs. An error may also hold the answers, or the address that a picture can be stored at. */
function describe(error: unknown) {
  if (!(error instanceof Error)) return {message: String(error)};
  const {name, message, stack} = error;
  const code = CombinedGraphQLErrors.is(error) ? error.errors[0]?.extensions?.code : undefined;
  return {name, message, stack, code};
}

function getCompletionEvent({formType, responseId, stepper, startAt}: SubmittedForm, answers: FormAnswers) {
  const action = 'FormCompleted';
  const duration = (Date.now() - startAt) / 1000;
  switch (formType) {
    case CoachFormType.CheckIn:
      return responseId ? undefined : {feature: 'CheckIn', action, pageOrScreen: 'CheckInModal'};
    case CoachFormType.Onboarding:
      return {feature: 'Onboarding', action, duration, formLength: stepper.totalSteps};
    case CoachFormType.HealthAssessment:
      return {feature: 'HealthAssessment', action, duration, pageOrScreen: 'HealthAssessmentFormScreen'};
    default: {
      const npsRating = getNpsRatingResponseValue(answers, stepper.currentSection?.blocks);
      return {feature: 'NpsSurvey', action, pageOrScreen: 'NpsSurveyScreen', npsRating};
    }
  }
}

const EDIT_EVENT: AnalyticsEvent = {
  feature: 'MeasurementTracking',
  action: 'LoggingEdited',
  pageOrScreen: 'CheckInModal',
  source: 'CoachFormContinueButton',
  trackingWeight: 'true',
};

/** Gives what sends a form's answers: the pictures first, then the rest. A failure leaves everything in place for the next try. */
export function useCoachFormSubmission(form: SubmittedForm, storedAnswers: FormAnswers) {
  const {formType, formVersion, responseId, stepper, autosave} = form;
  const {formData} = form.formData;
  const pictures = form.progressPicturesData.data;
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {createDebugLog} = useMobileAppDebugLog();
  const {uploadProgressPictures} = useProgressPicturesUpload();
  const {refetchWeightGoal} = useWeightGoal();
  const deliver = useSubmitAnswers(form);
  const reached = useRef<Step>('progressPictureUpload');
  const {save} = useSave({
    module: 'CoachFormSubmit',
    tags: {
      formType,
      ignoreBeforeSendChecks: 'true',
      // Read when a failure is reported.
      get step() {
        return reached.current;
      },
    },
    failureTitle: t('error.submit'),
    changes: checkInQueries,
  });
  // Whoever leaves takes the answers back, even while the pictures are on their way.
  const isOpen = useIsMounted();

  const upload = async () => {
    const uploaded = await uploadProgressPictures(pictures);
    return Object.fromEntries(uploaded.map(({questionId, fileId}) => [questionId, fileId]));
  };

  const notifySupport = (error: unknown) => {
    const details = describe(error);
    createDebugLog(MobileAppDebugLogMessage.CoachFormSubmitError, {
      step: reached.current,
      error: JSON.stringify(details),
      errorMessage: details.message,
      formType,
    }).catch(() => undefined);
  };
  const offerWithoutPictures = () =>
    Dialog.show({
      title: t('check_in.image_upload_error_dialog.title'),
      description: t('check_in.image_upload_error_dialog.description'),
      submitLabel: t('common.submit'),
      cancelLabel: t('common.cancel'),
      onSubmit: () => void submitForm(true),
    });

  const submitForm = async (withoutPictures = false) => {
    let answers: FormAnswers = {};

    const send = async () => {
      reached.current = 'progressPictureUpload';
      stepper.setLoading(true);
      try {
        const uploadedPictures = withoutPictures ? {} : await upload();
        if (!isOpen()) return;
        // Of a new check-in, an earlier press may have stored some.
        const stored: FormAnswers = Object.assign({}, storedAnswers, ...(autosave.sending.read()?.sent ?? []));
        answers = getAnswersToSend({formVersion, formData, storedAnswers: stored, uploadedPictures});
        reached.current = 'formSubmit';
        if (responseId && formHasBodyMeasurementBlock(formVersion)) trackEvent(EDIT_EVENT);
        await deliver(answers);
        // Left in the meantime, it is still kept.
        if (!isOpen()) autosave.forget();
      } catch (error) {
        if (!isOpen()) return;
        notifySupport(error);
        if (reached.current === 'progressPictureUpload') offerWithoutPictures();
        throw error;
      } finally {
        stepper.setLoading(false);
      }
    };

    await save(send, {
      onSaved: () => {
        // The answers may hold a new weight. They are saved, whether or not the goal can be read now.
        refetchWeightGoal().catch(() => undefined);
        if (!isOpen()) return;
        const event = getCompletionEvent(form, answers);
        if (event) trackEvent(event);
        stepper.markCoachFormAsCompleted();
      },
    });
  };
  return () => submitForm();
}
