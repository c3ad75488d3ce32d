/*
 * Checks the older screens' components and theme helpers from the outside: rendered buttons and
 * texts for their final styles and press behaviour, and the pure functions for their return
 * values. The component test wraps everything in `UserContext` and `VexiaLegacyKitProvider`,
 * because the role and the coach's theme together decide the primary colour. Expected shades are
 * computed with color2k, so they follow the default brand colour if it changes.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';
import {lighten, readableColor} from 'color2k';

import {UserContext, type UserRole} from '@/core/login/UserContext';

import {defaultCoachBrandThemeColors} from '../theme/tokens';
import {getHues, isDark, isLight} from './getHues';
import {LegacyButton} from './LegacyButton';
import {LegacyText} from './LegacyText';
import {getSizes, getSpacing} from './theme';
import {createCoachTheme, DEFAULT_PAPER_THEME} from './useCoachTheme';
import {VexiaLegacyKitProvider} from './VexiaLegacyKitProvider';

/**
 * The fallback colour, expected for every role in the table except `Client`, even though a coach
 * theme is passed each time.
 */
const build = defaultCoachBrandThemeColors.coachPrimary;
const coral = {primary: '#d9583b', fontOnPrimary: '#fff8f0'};

// The null row covers a user whose role isn't known yet: the coach's coral must not show up there.
it.each([
  ['Client', '#d9583b', '#fff8f0'],
  ['Coach', build, readableColor(build)],
  [null, build, readableColor(build)],
] as [UserRole | null, string, string][])(
  'for the role %s, the primary button has the colour %s',
  (role, background, text) => {
    const onPress = jest.fn();
    render(
      <UserContext value={{client: 'UnAuthenticated', role, setUser: jest.fn()}}>
        <VexiaLegacyKitProvider coachTheme={coral}>
          <LegacyButton onPress={onPress}>Log in</LegacyButton>
          <LegacyText color="primary.100">Hint</LegacyText>
        </VexiaLegacyKitProvider>
      </UserContext>,
    );
    const button = screen.getByRole('button', {name: 'Log in'});
    fireEvent.press(button);
    expect(onPress).toHaveBeenCalledTimes(1);
    expect(button).toHaveStyle({backgroundColor: background});
    expect(screen.getByText('Log in')).toHaveStyle({color: text, fontFamily: 'Inter-SemiBold'});
    // `primary.100` must resolve against the primary colour in force, and 0.8 is the amount that
    // `getHues` uses for shade 100.
    expect(screen.getByText('Hint')).toHaveStyle({color: lighten(background, 0.8)});
  },
);

it('ignores presses while loading or disabled', () => {
  const onPress = jest.fn();
  render(
    <LegacyButton isLoading onPress={onPress}>
      Save
    </LegacyButton>,
  );
  // The query is an assertion too: it throws unless the button reports itself as busy to assistive
  // technology.
  fireEvent.press(screen.getByRole('button', {name: 'Save', busy: true}));
  // Keeps the same mock, so the single check at the end covers both states.
  screen.rerender(
    <LegacyButton isDisabled onPress={onPress}>
      Save
    </LegacyButton>,
  );
  fireEvent.press(screen.getByRole('button', {name: 'Save', disabled: true}));
  expect(onPress).not.toHaveBeenCalled();
});

describe('createCoachTheme', () => {
  it('returns the default theme without a coach', () => {
    // `toBe` demands the same object, not an equal copy, so the reference stays stable while there
    // is no coach.
    expect(createCoachTheme(undefined)).toBe(DEFAULT_PAPER_THEME);
  });

  it('replaces the defaults with the colours that the coach has set', () => {
    const {colors} = createCoachTheme({primary: '#ffe14d', background: null});
    // The null background falls back to the default, the accent stays blue without a `secondary`,
    // and the text colour is worked out as black for this light yellow.
    expect(colors).toMatchObject({primary: '#ffe14d', background: '#F6F6F6', accent: 'blue', fontOnPrimary: '#000'});
    expect(createCoachTheme({secondary: '#123456'}).colors.accent).toBe('#123456');
  });
});

it('getSpacing returns multiples of the base', () => {
  const spacing = getSpacing({base: 4});
  expect([spacing[0.5], spacing[3], spacing[96], spacing['1/3'], spacing.full]).toEqual([
    2,
    12,
    384,
    '33.333%',
    '100%',
  ]);
  // 11 isn't among the steps, so it must not appear by interpolation.
  expect(spacing).not.toHaveProperty('11');
  expect(getSizes({base: 4})).toMatchObject({10: 40, '2xl': 672, container: {md: 768}});
});

it('distinguishes light from dark colours, and includes the colour itself in its shades', () => {
  expect([isLight('#ffe14d'), isDark('#ffe14d'), isDark('#1e2f2f')]).toEqual([true, false, true]);
  expect(getHues('#d9583b')[500]).toBe('#d9583b');
});
