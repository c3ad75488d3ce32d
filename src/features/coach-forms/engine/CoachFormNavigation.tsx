import {useNavigation} from '@react-navigation/native';
import {useEffectEvent, useLayoutEffect} from 'react';
import {Keyboard} from 'react-native';

import {CoachFormType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {IconButton} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {useCoachFormContext} from '../model/CoachFormContext';

import {getNpsRatingResponseValue} from './submission/getNpsRatingResponseValue';
import {type ExitConfirmationOptions, useExitConfirmation} from './useExitConfirmation';

const exitedFrom: Partial<Record<CoachFormType, {feature: string; pageOrScreen: string}>> = {
  onboarding: {feature: 'Onboarding', pageOrScreen: 'OnboardingFormScreen'},
  checkIn: {feature: 'CheckIn', pageOrScreen: 'CheckInModal'},
  nps: {feature: 'NpsSurvey', pageOrScreen: 'NpsSurveyScreen'},
  healthAssessment: {feature: 'HealthAssessment', pageOrScreen: 'HealthAssessmentFormScreen'},
};

const nothing = () => null;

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
  const {stepper, formType, formData, keeping} = useCoachFormContext();
  const {canGoBack, completed, loading, activeStep, currentSection} = stepper;

  const {openExitConfirmation} = useExitConfirmation({
    otherAllowedExitConditions: [completed],
    showCustomComponent: showExitConfirmation,
    onConfirm: () => {
      keeping.forget();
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
  const goBack = useEffectEvent(() => stepper.goBack());
  const close = useEffectEvent(openExitConfirmation);

  useLayoutEffect(() => {
    navigation.setOptions({
      headerShadowVisible: false,
      headerLeft: canGoBack
        ? () => (
            <IconButton
              icon="ChevronLeftIcon"
              ml="$8"
              onPressIn={Keyboard.dismiss}
              onPress={() => goBack()}
              {...getAccessibilityProps('button', 'back')}
            />
          )
        : nothing,
      headerRight: completed
        ? nothing
        : () => (
            <IconButton
              icon="CloseIcon"
              mr="$8"
              disabled={loading}
              onPress={() => close()}
              {...getAccessibilityProps('button', 'close')}
            />
          ),
    });
  }, [navigation, canGoBack, completed, loading]);
  return null;
}
