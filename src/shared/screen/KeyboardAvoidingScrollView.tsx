import type {Ref} from 'react';
import type {ScrollView, ScrollViewProps} from 'react-native';
import type {KeyboardAwareScrollViewRef} from 'react-native-keyboard-controller';

import {KeyboardAwareScrollView} from '@/ui/inputs/KeyboardAwareScrollView';
import {useSoftKeyboardAvoidInputs} from '@/ui/inputs/useSoftKeyboardAvoidInputs';

interface KeyboardAvoidingScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  /** Space between the focused input and the keyboard. Only the initial value is used. */
  extraOffset?: number;
}

/** Keeps the focused input above the keyboard. */
export function KeyboardAvoidingScrollView({ref, extraOffset, ...props}: KeyboardAvoidingScrollViewProps) {
  useSoftKeyboardAvoidInputs({extraOffset});
  // The ref is a ScrollView with an additional method.
  return <KeyboardAwareScrollView {...props} ref={ref as Ref<KeyboardAwareScrollViewRef>} />;
}
