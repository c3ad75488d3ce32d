/*
 * Renders the messenger's components and checks the styles and behaviour that their defaults and
 * fallbacks produce. Only the first test needs a theme provider, since it has to show that the
 * provider's colours have no effect; the others render the components bare.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';

import {defaultCoachBrandThemeColors} from '../theme/tokens';
import {VexiaThemeProvider, type VuiConfig} from '../theme/VexiaThemeProvider';
import {Avatar} from './Avatar';
import {Chip} from './Chip';
import {ColorDot} from './ColorDot';
import {B1, H1} from './typography';

// A client with a coral coach theme is the case in which a brand colour could leak into the chat.
it('uses the app’s own colour, regardless of the coach’s brand', () => {
  render(
    <VexiaThemeProvider
      userRole="Client"
      coachTheme={{primary: '#d9583b', fontOnPrimary: '#fff'}}
      vuiConfig={{} as VuiConfig}
    >
      <ColorDot />
    </VexiaThemeProvider>,
  );
  expect(screen.root).toHaveStyle({backgroundColor: defaultCoachBrandThemeColors.coachPrimary});
});

it('fontWeight changes only the font, and style overrides both', () => {
  render(<H1 text="Hello" fontWeight="bold" />);
  expect(screen.getByText('Hello')).toHaveStyle({fontFamily: 'Inter-Bold', fontSize: 28, color: '#333333'});
  // The size from `style` must win over the text style's own, while the font from `fontWeight`
  // stays.
  render(<B1 text="Bye" fontWeight="semiBold" style={{fontSize: 20}} />);
  expect(screen.getByText('Bye')).toHaveStyle({fontFamily: 'Inter-SemiBold', fontSize: 20});
});

describe('Chip', () => {
  it('deletes on a press anywhere if it has no onPress', () => {
    const onDelete = jest.fn();
    render(<Chip label="Vegan" onDelete={onDelete} deleteLabel="Remove" />);
    // The label has no handler of its own, so this press reaches the chip, whose `onPress`
    // defaults to `onDelete`.
    fireEvent.press(screen.getByText('Vegan'));
    fireEvent.press(screen.getByRole('button', {name: 'Remove'}));
    // One call for each press: the delete button must not trigger the surrounding chip as well.
    expect(onDelete).toHaveBeenCalledTimes(2);
  });

  // Covers each step of the fallback: own content colour, then white or the chip's colour, then
  // dark grey.
  it.each([
    ['filled', {}, '#333'],
    ['filled in a colour', {color: '#EB5757'}, '#FFF'],
    ['filled, with its own content colour', {color: '#EB5757', contentColor: '#000'}, '#000'],
    ['outlined', {variant: 'outlined'}, '#333'],
    ['outlined in a colour', {variant: 'outlined', color: '#EB5757'}, '#EB5757'],
  ] as const)('has the right content colour: %s', (_style, props, color) => {
    render(<Chip label="Vegan" {...props} />);
    expect(screen.getByText('Vegan')).toHaveStyle({color});
  });
});

it('Avatar shows initials without an image', () => {
  // The empty string stands for a missing image, and the middle name is left out of the initials.
  render(<Avatar fullName="Maja Berg Lind" avatarUrl="" size={40} />);
  expect(screen.getByText('ML')).toBeVisible();
});
