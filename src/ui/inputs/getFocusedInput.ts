import {TextInput} from 'react-native';

/** Returns undefined in browsers. */
export const getFocusedInput = () => TextInput.State.currentlyFocusedInput?.();
