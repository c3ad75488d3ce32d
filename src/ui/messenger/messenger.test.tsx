import {fireEvent, render, screen} from '@testing-library/react-native';

import {defaultCoachBrandThemeColors} from '../theme/tokens';
import {VexiaThemeProvider, type VuiConfig} from '../theme/VexiaThemeProvider';
import {Avatar} from './Avatar';
import {Chip} from './Chip';
import {ColorDot} from './ColorDot';
import {B1, H1} from './typography';

it('keeps the build’s colour whatever the coach’s brand', () => {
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

it('changes a text’s face and keeps its size; a style wins over both', () => {
  render(<H1 text="Hello" fontWeight="bold" />);
  expect(screen.getByText('Hello')).toHaveStyle({fontFamily: 'Inter-Bold', fontSize: 28, color: '#333333'});
  render(<B1 text="Bye" fontWeight="semiBold" style={{fontSize: 20}} />);
  expect(screen.getByText('Bye')).toHaveStyle({fontFamily: 'Inter-SemiBold', fontSize: 20});
});

describe('Chip', () => {
  it('that can only be deleted is deleted by a press anywhere', () => {
    const onDelete = jest.fn();
    render(<Chip label="Vegan" onDelete={onDelete} deleteLabel="Remove" />);
    fireEvent.press(screen.getByText('Vegan'));
    fireEvent.press(screen.getByRole('button', {name: 'Remove'}));
    expect(onDelete).toHaveBeenCalledTimes(2);
  });

  it.each([
    ['filled', {}, '#333'],
    ['filled in a colour', {color: '#EB5757'}, '#FFF'],
    ['filled, with its own content colour', {color: '#EB5757', contentColor: '#000'}, '#000'],
    ['outlined', {variant: 'outlined'}, '#333'],
    ['outlined in a colour', {variant: 'outlined', color: '#EB5757'}, '#EB5757'],
  ] as const)('%s', (_look, props, color) => {
    render(<Chip label="Vegan" {...props} />);
    expect(screen.getByText('Vegan')).toHaveStyle({color});
  });
});

it('shows initials where there is no picture', () => {
  render(<Avatar fullName="Maja Berg Lind" avatarUrl="" size={40} />);
  expect(screen.getByText('ML')).toBeVisible();
});
