import {KeyboardController} from 'react-native-keyboard-controller';

import {IS_WEB} from '@/platform/target';

/** Browsers don't report a visible keyboard, so there a focused field with text counts as typing. */
export function isTyping() {
  if (!IS_WEB) return KeyboardController.isVisible();
  const field = document.activeElement;
  const isField = field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement;
  return isField && !field.readOnly && field.value !== '';
}
