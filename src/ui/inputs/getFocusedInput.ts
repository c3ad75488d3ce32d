import {TextInput} from 'react-native';

/** The text field with the cursor. A browser doesn't tell. */
export const getFocusedInput = () => TextInput.State.currentlyFocusedInput?.();
