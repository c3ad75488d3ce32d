/*
 * Renders the buttons and checks what a user or a screen reader would notice: colours, sizes,
 * accessible names and whether presses arrive. Expected colours come from the theme tokens, so a
 * changed token value doesn't break these cases, but a different choice of token does.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';

import {vuiColorTokens} from '../theme/tokens';
import {Button} from './Button';
import {IconButton} from './IconButton';

const {buttonDisabled, textInvertPrimary, textTertiary, textPrimary, buttonNegative} = vuiColorTokens;

it('is a large primary button by default', () => {
  const onPress = jest.fn();
  render(<Button text="Save" onPress={onPress} />);
  const button = screen.getByRole('button', {name: 'Save'});
  fireEvent.press(button);
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(button).toHaveStyle({paddingHorizontal: 16, paddingVertical: 12, borderRadius: 12});
  expect(screen.getByText('Save')).toHaveStyle({fontSize: 16, fontFamily: 'Inter-SemiBold', color: textInvertPrimary});
});

it('hides its content and ignores presses while loading, but keeps its accessible name', () => {
  const onPress = jest.fn();
  render(<Button text="Save" startComponent={<Button.Text>New</Button.Text>} loading onPress={onPress} />);
  // The pattern is needed because the accessible name may also include "New" from the start
  // component, and a plain string would have to match the whole name.
  const button = screen.getByRole('button', {name: /Save/, busy: true, disabled: true});
  fireEvent.press(button);
  expect(onPress).not.toHaveBeenCalled();
  // The text must still be found, only not be visible: removing it would change the button's width
  // and take away its name.
  expect(screen.getByText('Save')).not.toBeVisible();
  expect(screen.getByText('New')).not.toBeVisible();
});

// The disabled background wins over a custom one, whether it is given as `bg` or
// `backgroundColor`. A ghost button stays transparent when disabled, so its text turns grey
// instead.
it.each([
  ['with a custom colour', {backgroundColor: '$coachPrimary'}, vuiColorTokens.coachPrimary, textInvertPrimary],
  ['disabled with a custom colour', {bg: '$coachPrimary', disabled: true}, buttonDisabled, textInvertPrimary],
  ['ghost and disabled', {colorVariant: 'ghost', disabled: true}, 'transparent', textTertiary],
  ['secondary', {colorVariant: 'secondary'}, vuiColorTokens.buttonSecondary, textPrimary],
  ['negative', {colorVariant: 'negative'}, buttonNegative, textInvertPrimary],
] as const)('has the right colours: %s', (_state, props, backgroundColor, color) => {
  render(<Button text="Go" onPress={jest.fn()} {...props} />);
  expect(screen.getByRole('button')).toHaveStyle({backgroundColor});
  expect(screen.getByText('Go')).toHaveStyle({color});
});

it('accepts a custom label and square corners', () => {
  render(
    <Button sharp size="sm" disabled text={<Button.Text color="$textError">Delete</Button.Text>} onPress={jest.fn()} />,
  );
  // The label's own colour beats the one for disabled buttons, while the font size still comes
  // from the button's `sm`.
  expect(screen.getByText('Delete')).toHaveStyle({color: vuiColorTokens.textError, fontSize: 15});
  // `sm` alone would give a radius of 8.
  expect(screen.getByRole('button')).toHaveStyle({borderRadius: 0});
});

it('ignores presses on a loading icon button', () => {
  const onPress = jest.fn();
  render(<IconButton icon="CloseIcon" aria-label="Close" loading onPress={onPress} />);
  fireEvent.press(screen.getByRole('button', {name: 'Close', busy: true}));
  expect(onPress).not.toHaveBeenCalled();
});
