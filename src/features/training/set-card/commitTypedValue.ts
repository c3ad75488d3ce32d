import {Keyboard} from 'react-native';

let storeTypedValue: (() => void) | undefined;

/** For a number field: tells how to store what is typed in it, if anything still is. */
export const onFinishTyping = (store: () => void) => {
  storeTypedValue = store;
};

/**
 * Stores the value that is still being typed, and closes the keyboard. On a phone a field keeps the keyboard when something
 * else is pressed: call this before you read or change the cells.
 */
export function commitTypedValue() {
  storeTypedValue?.();
  Keyboard.dismiss();
}
