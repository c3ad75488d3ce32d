/*
 * Runs the submission of a coach form: photos are uploaded first, then their file ids are merged
 * into the answers, and the answers are sent. The whole run goes through useSave, which gets the
 * failure title, the error tags and what to do after success. A ref holds the step being worked
 * on, which the tags, the support log and the choice of dialog read. Whether the screen is still
 * mounted is checked after each long wait, because leaving changes what may still happen.
 */
import {CombinedGraphQLErrors} from '@apollo/client';
import {useRef} from 'react';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {type AnalyticsEvent, useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useIsMounted} from '@/core/react/useIsMounted';
import {MobileAppDebugLogMessage, useMobileAppDebugLog} from '@/core/useMobileAppDebugLog';
import {useWeightGoal} from '@/features/weight/useWeightGoal';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {useProgressPicturesUpload} from '@/shared/media';
import {Dialog} from '@/ui';

import {checkInQueries} from '../../model/checkInQueries';
import type {RunningCoachForm} from '../../model/CoachFormContext';
import type {FormAnswers} from '../../model/form.types';

import {formHasBodyMeasurementBlock, getAnswersToSend} from './getAnswersToSend';
import {getNpsRatingResponseValue} from './getNpsRatingResponseValue';
import {useSubmitAnswers} from './useSubmitAnswers';

type SubmittedForm = Omit<RunningCoachForm, 'submitForm'>;

type Step = 'progressPictureUpload' | 'formSubmit';

/** Only includes these fields, because an error may also contain answers or upload URLs. */
function getErrorDetails(error: unknown) {
  // Anything can be thrown in JavaScript, so a value that isn't an Error is reduced to its text.
  if (!(error instanceof Error)) return {message: String(error)};
  const {name, message, stack} = error;
  const code = CombinedGraphQLErrors.is(error) ? error.errors[0]?.extensions?.code : undefined;
  return {name, message, stack, code};
}

/**
 * An edited check-in returns no event, because it doesn't complete a new form. The duration is in
 * seconds: 90,000 ms between startAt and now gives 90. Form types without their own case are
 * treated as NPS surveys, whose rating is read from the section that is current at that moment.
 */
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

/** Returns a function that uploads the photos, then sends the answers. If it fails, the client can try again. */
export function useCoachFormSubmission(form: SubmittedForm, storedAnswers: FormAnswers) {
  const {formType, formVersion, responseId, stepper, autosave} = form;
  const {formData} = form.formData;
  const pictures = form.progressPicturesData.data;
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {createDebugLog} = useMobileAppDebugLog();
  const {uploadProgressPictures} = useProgressPicturesUpload();
  const {refetchWeightGoal} = useWeightGoal();
  const submitAnswers = useSubmitAnswers(form);
  // A ref keeps its value across renders and changes at once, so code that is already running sees
  // the current step.
  const currentStep = useRef<Step>('progressPictureUpload');
  const {save} = useSave({
    module: 'CoachFormSubmit',
    tags: {
      formType,
      ignoreBeforeSendChecks: 'true',
      // A getter, because it's read when an error is reported.
      get step() {
        return currentStep.current;
      },
    },
    failureTitle: t('error.submit'),
    changes: checkInQueries,
  });
  // Leaving the form cancels the submission, even during the photo upload.
  const isMounted = useIsMounted();

  // Maps each question id to one file id. If a question occurs twice, the later file wins.
  const upload = async () => {
    const uploaded = await uploadProgressPictures(pictures);
    return Object.fromEntries(uploaded.map(({questionId, fileId}) => [questionId, fileId]));
  };

  // A failed log is ignored, so it can't hide the submission error or cause another one.
  const logForSupport = (error: unknown) => {
    const details = getErrorDetails(error);
    createDebugLog(MobileAppDebugLogMessage.CoachFormSubmitError, {
      step: currentStep.current,
      error: JSON.stringify(details),
      errorMessage: details.message,
      formType,
    }).catch(() => undefined);
  };
  // Submitting from this dialog starts a new run that skips the upload. Picture questions are then
  // left out of the answers altogether.
  const offerWithoutPictures = () =>
    Dialog.show({
      title: t('check_in.image_upload_error_dialog.title'),
      description: t('check_in.image_upload_error_dialog.description'),
      submitLabel: t('common.submit'),
      cancelLabel: t('common.cancel'),
      onSubmit: () => void submitForm(true),
    });

  const submitForm = async (withoutPictures = false) => {
    // Declared outside send because onSaved needs the same answers for the completion event.
    let answers: FormAnswers = {};

    const send = async () => {
      currentStep.current = 'progressPictureUpload';
      stepper.setLoading(true);
      try {
        const uploadedPictures = withoutPictures ? {} : await upload();
        // Nothing has been sent yet, so stopping here leaves the server without these answers.
        if (!isMounted()) return;
        // An earlier attempt may already have created the check-in.
        const stored: FormAnswers = Object.assign({}, storedAnswers, ...(autosave.sending.read()?.sent ?? []));
        // Whatever an earlier attempt sent counts as stored, with later attempts overriding
        // earlier ones. If q1 was sent as ["70"] and has since been emptied, it goes out as [""]
        // and not as a missing answer, which clears the old value.
        answers = getAnswersToSend({formVersion, formData, storedAnswers: stored, uploadedPictures});
        // Must change before the request: a failure from here on is no upload error and mustn't
        // offer to submit without pictures.
        currentStep.current = 'formSubmit';
        if (responseId && formHasBodyMeasurementBlock(formVersion)) trackEvent(EDIT_EVENT);
        await submitAnswers(answers);
        // The form was closed during the request, so delete its draft here.
        if (!isMounted()) autosave.clearIfUnchanged();
      } catch (error) {
        // After the form is closed, an error is neither logged nor shown in a dialog.
        if (!isMounted()) return;
        logForSupport(error);
        if (currentStep.current === 'progressPictureUpload') offerWithoutPictures();
        // Thrown again so that save learns of the failure, even when the dialog has been shown.
        throw error;
      } finally {
        stepper.setLoading(false);
      }
    };

    await save(send, {
      onSaved: () => {
        // The answers may include a new weight. Ignore errors, because the answers are saved.
        refetchWeightGoal().catch(() => undefined);
        if (!isMounted()) return;
        const event = getCompletionEvent(form, answers);
        if (event) trackEvent(event);
        stepper.markCoachFormAsCompleted();
      },
    });
  };
  // Takes no parameters, so an argument from the caller, such as a press event, can't end up as
  // withoutPictures.
  return () => submitForm();
}
