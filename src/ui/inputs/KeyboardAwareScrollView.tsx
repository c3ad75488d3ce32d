/*
 * Feeds the offset kept in a shared atom into the keyboard controller's scroll view, so a
 * component elsewhere on the screen can reserve space.
 */
import {useAtomValue} from 'jotai';
import type {Ref} from 'react';
import {
  type KeyboardAwareScrollViewProps,
  type KeyboardAwareScrollViewRef,
  KeyboardAwareScrollView as KeyboardControllerScrollView,
} from 'react-native-keyboard-controller';

import {avoidOffsetAtom} from './useSoftKeyboardAvoidInputs';

interface Props extends KeyboardAwareScrollViewProps {
  ref?: Ref<KeyboardAwareScrollViewRef>;
}

/** Scrolls the focused field above the keyboard, plus the offset from `useSoftKeyboardAvoidInputs`. */
export function KeyboardAwareScrollView(props: Props) {
  const offset = useAtomValue(avoidOffsetAtom) ?? 0;
  // With `handled`, a button can be pressed without first closing the keyboard.
  return <KeyboardControllerScrollView keyboardShouldPersistTaps="handled" bottomOffset={offset} {...props} />;
}
