/*
 * Drives the main button of a form through its steps, the submission and the closing of the
 * screen. `useCoachFormButton` derives label, action and disabled state from the stepper in the
 * context and from the number of pending pictures. `CoachFormContinueButton` passes these through
 * a step guard to a memoized button, which on Android moves with the keyboard.
 */
import {StackActions, useNavigation} from '@react-navigation/native';
import {useAtomValue} from 'jotai';
import {memo} from 'react';
import Animated, {interpolate, useAnimatedStyle} from 'react-native-reanimated';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {IS_ANDROID} from '@/platform/target';
import {useStepGuard} from '@/shared/form';
import {Button, FooterButton} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';
import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';

import {useCoachFormContext} from '../model/CoachFormContext';
import {pendingPicturesAtom} from '../model/pendingPictures';

/** Label and action of the main button: "Continue", then "Submit" on the last step, then "Close". */
export function useCoachFormButton() {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const navigation = useNavigation();
  const {stepper, submitForm, redirectToAfterCheckIn, onComplete} = useCoachFormContext();
  const {completed, onLastStep, loading, isStepValid} = stepper;
  const hasPendingPictures = useAtomValue(pendingPicturesAtom) > 0;
  // A completed form no longer has to be valid, so "Close" stays available. Loading and pending
  // pictures block the button in every state.
  const buttonDisabled = loading || hasPendingPictures || (!completed && !isStepValid);

  const close = () => {
    // The screen is already closing.
    if (!navigation.isFocused()) return;
    if (onComplete) {
      // `onComplete` navigates, which may take a moment.
      stepper.setLoading(true);
      return onComplete();
    }
    const route = redirectToAfterCheckIn ?? 'ClientTabNavigator';
    // A name the current navigator doesn't know is taken for a tab and opened inside
    // `ClientTabNavigator`. A screen of this navigator is returned to directly.
    const isTab = !navigation.getState()?.routeNames.some(name => name === route);
    navigation.dispatch(isTab ? StackActions.popTo('ClientTabNavigator', {screen: route}) : StackActions.popTo(route));
  };

  const handleButtonPress = () => {
    // Checked here as well, since the handler can be called by something other than the disabled
    // button.
    if (buttonDisabled) return;
    if (completed) close();
    else if (onLastStep) void submitForm();
    else stepper.goNext();
  };

  return {
    handleButtonPress,
    buttonDisabled,
    isLoading: loading,
    buttonLabel: completed ? t('close') : onLastStep ? t('submit') : t('continue'),
  };
}

export function CoachFormContinueButton() {
  const {handleButtonPress, buttonDisabled, isLoading, buttonLabel} = useCoachFormButton();
  // The handler is new on each render. `useLatestCallback` gives it a stable identity, without
  // which the memoized button would gain nothing.
  const guarded = useStepGuard(useCoachFormContext().stepper.activeStep, useLatestCallback(handleButtonPress));
  return <MainButton text={buttonLabel} disabled={buttonDisabled} loading={isLoading} {...guarded} />;
}

/** Memoized, so that typing doesn't re-render it. */
const MainButton = memo(IS_ANDROID ? ButtonBelowForm : FooterButton);

/**
 * Replaces the usual bottom distance while the keyboard is open.
 */
const DISTANCE_TO_KEYBOARD = 8;

/**
 * Blends the bottom padding with the keyboard's progress, from 0 for closed to 1 for open. With a
 * distance of 34 it goes from 34 through 21 at the halfway point to 8.
 */
function ButtonBelowForm(props: ButtonProps) {
  const distance = useFooterButtonInset();
  const {progress} = useKeyboardAnimationFix();
  const style = useAnimatedStyle(() => ({
    paddingBottom: interpolate(progress.get(), [0, 1], [distance, DISTANCE_TO_KEYBOARD]),
  }));
  return (
    <Animated.View style={style}>
      <Button {...props} mx="$16" />
    </Animated.View>
  );
}
