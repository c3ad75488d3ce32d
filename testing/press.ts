import {screen, userEvent} from '@testing-library/react-native';

/** Presses the button of this name, as soon as there is one that can be pressed. */
export const press = async (name: string | RegExp) =>
  userEvent.press(await screen.findByRole('button', {name, disabled: false}));
