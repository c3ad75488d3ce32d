import {screen, userEvent, waitFor} from '@testing-library/react-native';

/** The button of this name, as soon as there is one that can be pressed: that of a form's next step has to come in first. */
export const findButton = (name: string | RegExp) =>
  waitFor(() => {
    const button = screen.getByRole('button', {name, disabled: false});
    expect(button.props.pointerEvents).not.toBe('none');
    return button;
  });

export const press = async (name: string | RegExp) => userEvent.press(await findButton(name));
