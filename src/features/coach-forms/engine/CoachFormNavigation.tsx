/*
 * Puts the back and close buttons into the screen's header and renders nothing itself. Steps,
 * answers and the draft come from the form context, so it has to be mounted below the form's
 * provider and inside a screen. The close button opens the exit confirmation, and confirming it
 * decides about the draft, tracks the exit and then calls `onClose`.
 */
import {useNavigation} from '@react-navigation/native';
import {useAtomValue} from 'jotai';
import {useLayoutEffect} from 'react';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {type ExitConfirmationOptions, useExitConfirmation, useHeaderButton} from '@/shared/navigation';

import {useCoachFormContext} from '../model/CoachFormContext';
import {pendingPicturesAtom} from '../model/pendingPictures';

import {getNpsRatingResponseValue} from './submission/getNpsRatingResponseValue';

/**
 * A type without an entry here is left without an exit event, but the rest of the exit runs as
 * usual.
 */
const exitSources: Partial<Record<CoachFormType, {feature: string; pageOrScreen: string}>> = {
  onboarding: {feature: 'Onboarding', pageOrScreen: 'OnboardingFormScreen'},
  checkIn: {feature: 'CheckIn', pageOrScreen: 'CheckInModal'},
  nps: {feature: 'NpsSurvey', pageOrScreen: 'NpsSurveyScreen'},
  healthAssessment: {feature: 'HealthAssessment', pageOrScreen: 'HealthAssessmentFormScreen'},
};

export interface CoachFormNavigationProps {
  showExitConfirmation?: ExitConfirmationOptions['showCustomComponent'];
  onClose?: () => void;
}

/** Adds "Back" and "Close" to the header, and confirms before the client leaves an unfinished form. */
export function CoachFormNavigation({showExitConfirmation, onClose}: CoachFormNavigationProps) {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {stepper, formType, formData, autosave} = useCoachFormContext();
  const {canGoBack, completed, loading, activeStep, currentSection} = stepper;
  const hasPendingPictures = useAtomValue(pendingPicturesAtom) > 0;

  const {openExitConfirmation} = useExitConfirmation({
    otherAllowedExitConditions: [completed],
    showCustomComponent: showExitConfirmation,
    onConfirm: () => {
      // Keep the draft if the client gives up waiting for a submission: they meant to send it.
      if (!loading) autosave.clear();
      const source = exitSources[formType];
      const isSurvey = formType === CoachFormType.Nps;
      if (source) {
        // `activeStep` counts from 0, so leaving on the first step reports 1. For forms other than
        // the survey, spreading `false` adds no rating field.
        trackEvent({
          ...source,
          action: 'FormExited',
          stepExited: activeStep + 1,
          ...(isSurvey && {npsRating: getNpsRatingResponseValue(formData.formData, currentSection?.blocks)}),
        });
      }
      onClose?.();
    },
  });

  useLayoutEffect(() => navigation.setOptions({headerShadowVisible: false}), [navigation]);
  useHeaderButton(
    'left',
    // On another step, the form wouldn't wait for the photo.
    canGoBack && {icon: 'ChevronLeftIcon', label: 'back', disabled: hasPendingPictures, onPress: stepper.goBack},
  );
  // A finished form passes `false` instead of skipping the call, because hooks must run in the
  // same order on each render.
  useHeaderButton(
    'right',
    !completed && {icon: 'CloseIcon', label: 'close', disabled: loading, onPress: openExitConfirmation},
  );
  return null;
}
