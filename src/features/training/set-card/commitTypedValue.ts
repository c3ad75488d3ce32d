import {Keyboard} from 'react-native';

let commitHandler: (() => void) | undefined;

/** Registers the function that stores the number being typed. */
export const setCommitHandler = (store: () => void) => {
  commitHandler = store;
};

/**
 * Stores the number being typed and closes the keyboard. On phones, a field keeps the focus when the user taps
 * something else, so call this before you read or change any sets.
 */
export function commitTypedValue() {
  commitHandler?.();
  Keyboard.dismiss();
}
