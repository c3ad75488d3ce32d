import {KeyboardController} from 'react-native-keyboard-controller';

/** Whether the user is in the middle of writing something. */
export const isTyping = () => KeyboardController.isVisible();
