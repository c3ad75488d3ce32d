import {useNavigation} from '@react-navigation/native';
import {useLayoutEffect} from 'react';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {type ExitConfirmationOptions, useExitConfirmation, useHeaderButton} from '@/shared/navigation';

import {useCoachFormContext} from '../model/CoachFormContext';

import {getNpsRatingResponseValue} from './submission/getNpsRatingResponseValue';

const exitedFrom: Partial<Record<CoachFormType, {feature: string; pageOrScreen: string}>> = {
  onboarding: {feature: 'Onboarding', pageOrScreen: 'OnboardingFormScreen'},
  checkIn: {feature: 'CheckIn', pageOrScreen: 'CheckInModal'},
  nps: {feature: 'NpsSurvey', pageOrScreen: 'NpsSurveyScreen'},
  healthAssessment: {feature: 'HealthAssessment', pageOrScreen: 'HealthAssessmentFormScreen'},
};

export interface CoachFormNavigationProps {
  /** Asks in place of the usual dialog whether to leave. */
  showExitConfirmation?: ExitConfirmationOptions['showCustomComponent'];
  /** The client has left the unfinished form. */
  onClose?: () => void;
}

/** Puts the way back through the steps and the way out into the screen's header, and asks before an unfinished form is left. */
export function CoachFormNavigation({showExitConfirmation, onClose}: CoachFormNavigationProps) {
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {stepper, formType, formData, autosave} = useCoachFormContext();
  const {canGoBack, completed, loading, activeStep, currentSection} = stepper;

  const {openExitConfirmation} = useExitConfirmation({
    otherAllowedExitConditions: [completed],
    showCustomComponent: showExitConfirmation,
    onConfirm: () => {
      // Who leaves because it hangs wanted to send it: the answers are there when the form is opened again.
      if (!loading) autosave.forget();
      const place = exitedFrom[formType];
      const isSurvey = formType === CoachFormType.Nps;
      if (place) {
        trackEvent({
          ...place,
          action: 'FormExited',
          stepExited: activeStep + 1,
          ...(isSurvey && {npsRating: getNpsRatingResponseValue(formData.formData, currentSection?.blocks)}),
        });
      }
      onClose?.();
    },
  });

  useLayoutEffect(() => navigation.setOptions({headerShadowVisible: false}), [navigation]);
  useHeaderButton('left', canGoBack && {icon: 'ChevronLeftIcon', label: 'back', onPress: stepper.goBack});
  useHeaderButton(
    'right',
    !completed && {icon: 'CloseIcon', label: 'close', disabled: loading, onPress: openExitConfirmation},
  );
  return null;
}
