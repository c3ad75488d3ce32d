import {screen, userEvent, waitFor} from '@testing-library/react-native';

/** Waits until the button can be pressed: in a form with several steps, it ignores taps while a step appears. */
export const findButton = (name: string | RegExp) =>
  waitFor(() => {
    const button = screen.getByRole('button', {name, disabled: false});
    expect(button.props.pointerEvents).not.toBe('none');
    return button;
  });

export const press = async (name: string | RegExp) => userEvent.press(await findButton(name));
