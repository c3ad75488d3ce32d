import type {Ref} from 'react';
import type {ScrollView, ScrollViewProps} from 'react-native';
import type {KeyboardAwareScrollViewRef} from 'react-native-keyboard-controller';

import {KeyboardAwareScrollView} from '@/ui/inputs/KeyboardAwareScrollView';
import {useSoftKeyboardAvoidInputs} from '@/ui/inputs/softInputAvoidance';

interface KeyboardAvoidingScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  /** Room kept between the focused input and the keyboard. The first one given holds. */
  extraOffset?: number;
}

/** A form's scroll view: keeps the focused input above the keyboard while its screen is in front. */
export function KeyboardAvoidingScrollView({ref, extraOffset, ...props}: KeyboardAvoidingScrollViewProps) {
  useSoftKeyboardAvoidInputs({extraOffset});
  // The ref gives a scroll view with one more method.
  return <KeyboardAwareScrollView {...props} ref={ref as Ref<KeyboardAwareScrollViewRef>} />;
}
