import {useAtomValue} from 'jotai';
import {
  type KeyboardAwareScrollViewProps,
  type KeyboardAwareScrollViewRef,
  KeyboardAwareScrollView as KeyboardControllerScrollView,
} from 'react-native-keyboard-controller';
import type {Ref} from 'react';

import {avoidOffsetAtom} from './softInputAvoidance';

interface Props extends KeyboardAwareScrollViewProps {
  ref?: Ref<KeyboardAwareScrollViewRef>;
}

/** A scroll view that brings the focused field above the keyboard, and above what `useSoftKeyboardAvoidInputs` keeps free. */
export function KeyboardAwareScrollView(props: Props) {
  const offset = useAtomValue(avoidOffsetAtom) ?? 0;
  return <KeyboardControllerScrollView keyboardShouldPersistTaps="handled" bottomOffset={offset} {...props} />;
}
