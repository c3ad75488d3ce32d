import {KeyboardController} from 'react-native-keyboard-controller';

import {IS_WEB} from '@/platform/target';

/** Whether the user is in the middle of writing something. A browser knows no keyboard: there a field has to hold words. */
export function isTyping() {
  if (!IS_WEB) return KeyboardController.isVisible();
  const field = document.activeElement;
  const isField = field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement;
  return isField && !field.readOnly && field.value !== '';
}
