import {StackActions, useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {useDelay} from '@/core/react/useDelay';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {IS_ANDROID} from '@/platform/target';
import {Button, FooterButton} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';
import {useButtonDistance} from '@/ui/inputs/useButtonDistance';

import {useCoachFormContext} from '../model/CoachFormContext';

/** As long as a step takes to come in: a second press of "Continue" must not pass or send a step that nobody has seen. */
const STEP_COMES_IN_MS = 400;

/** What the button under a running form says and does: on through the steps, then "Submit", then "Close". */
export function useCoachFormButton() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const {stepper, submitForm, redirectToAfterCheckIn, onComplete} = useCoachFormContext();
  const {activeStep, completed, onLastStep, loading, isStepValid} = stepper;
  const isStepThere = useDelay(STEP_COMES_IN_MS, activeStep);
  const isComingIn = activeStep > 0 && !isStepThere;
  const buttonDisabled = loading || (!completed && (!isStepValid || (onLastStep && isComingIn)));

  const close = () => {
    // The screen has been left already, and is on its way out.
    if (!navigation.isFocused()) return;
    if (onComplete) {
      // It leads away in its own time.
      stepper.setLoading(true);
      return onComplete();
    }
    const route = redirectToAfterCheckIn ?? 'ClientTabNavigator';
    const isTab = !navigation.getState()?.routeNames.some(name => name === route);
    navigation.dispatch(isTab ? StackActions.popTo('ClientTabNavigator', {screen: route}) : StackActions.popTo(route));
  };

  const handleButtonPress = () => {
    if (buttonDisabled) return;
    if (completed) close();
    else if (onLastStep) void submitForm();
    else stepper.goNext();
  };

  return {
    handleButtonPress,
    buttonDisabled,
    isComingIn,
    isLoading: loading,
    buttonLabel: completed ? t('close') : onLastStep ? t('submit') : t('continue'),
  };
}

/** The main action of a running form, at the bottom of its screen. */
export function CoachFormContinueButton() {
  const {handleButtonPress, buttonDisabled, isComingIn, isLoading, buttonLabel} = useCoachFormButton();
  const press = useLatestCallback(handleButtonPress);
  return (
    <MainAction
      text={buttonLabel}
      disabled={buttonDisabled}
      // Without the look of a disabled button, which would flicker with each step.
      pointerEvents={isComingIn ? 'none' : 'auto'}
      loading={isLoading}
      onPress={press}
    />
  );
}

/** Drawn again when it says something else, not for each letter that the client types. */
const MainAction = memo(function MainAction(props: ButtonProps) {
  const bottom = useButtonDistance();
  return IS_ANDROID ? <Button {...props} mx="$16" mb={bottom} /> : <FooterButton {...props} />;
});
