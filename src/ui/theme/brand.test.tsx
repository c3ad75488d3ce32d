/*
 * Checks which colours a user gets for a role and a coach's brand. The first tests call
 * `brandColors` directly, the later ones render the provider and read the colours back through
 * `Text` and `useTheme`. Most expected values derive from the build's primary colour, so they
 * follow whatever colour the build is configured with.
 */
import {render, renderHook, screen} from '@testing-library/react-native';
import {darken, readableColor} from 'color2k';
import type {ReactNode} from 'react';

import {Text} from '../text/Text';
import {brandColors} from './brand';
import {defaultCoachBrandThemeColors, vuiColorTokens} from './tokens';
import {useTheme, useVuiConfig, VexiaThemeProvider, type VuiConfig} from './VexiaThemeProvider';

const build = defaultCoachBrandThemeColors.coachPrimary;
const coral = {primary: '#d9583b', fontOnPrimary: '#ffffff'};
const vuiConfig = {} as VuiConfig;

describe('brandColors', () => {
  const ofBuild = {coachPrimary: build, coachTextOnPrimary: readableColor(build), dataVisPrimary: build};
  // Literal copies of `grey900` and `black` from the palette, so changing either neutral button
  // colour shows up here.
  const dark = {buttonPrimary: '#1E2F2F', buttonPrimaryPressed: '#0D1717'};
  const branded = {buttonPrimary: build, buttonPrimaryPressed: darken(build, 0.1)};

  it.each([
    [
      'a client',
      'Client',
      coral,
      {coachPrimary: '#d9583b', coachTextOnPrimary: '#ffffff', dataVisPrimary: '#d9583b', ...dark},
    ],
    ['a client whose coach is not loaded yet', 'Client', null, {...ofBuild, ...dark}],
    ['a coach', 'Coach', coral, {...ofBuild, ...branded}],
    ['a signed-out user', null, coral, {...ofBuild, ...branded}],
  ] as const)('returns the right colours for %s', (_who, role, coachTheme, expected) => {
    expect(brandColors(role, coachTheme)).toEqual(expected);
  });

  // Without its `#`, the first makes `toHex` throw. The second becomes `#00000000`, and
  // `parseColor` drops colours whose alpha digits are 00.
  it.each(['7b3b5e', 'transparent'])('falls back to the app’s own colours if the coach’s colour is %s', primary => {
    expect(brandColors('Client', {primary, fontOnPrimary: '#ffffff'})).toEqual({...ofBuild, ...dark});
  });

  // White on this yellow has a contrast of about 1.3, below the minimum of 2, so black replaces
  // it. `#1e2f2f` reaches about 10.7 and is kept.
  it.each([
    ['missing', null, '#000'],
    ['invalid', 'wihte', '#000'],
    ['unreadable', '#ffffff', '#000'],
    ['readable', '#1e2f2f', '#1e2f2f'],
  ])('returns a readable text colour if the coach’s is %s', (_given, fontOnPrimary, expected) => {
    expect(brandColors('Client', {primary: '#ffe14d', fontOnPrimary}).coachTextOnPrimary).toBe(expected);
  });
});

it('switches to the coach’s colours once they are loaded, and back after logout', () => {
  const view = (role: 'Client' | null, coachTheme: typeof coral | null) => (
    <VexiaThemeProvider userRole={role} coachTheme={coachTheme} vuiConfig={vuiConfig}>
      <Text color="$coachPrimary">Hello</Text>
    </VexiaThemeProvider>
  );
  render(view('Client', null));
  expect(screen.getByText('Hello')).toHaveStyle({color: build});
  screen.rerender(view('Client', coral));
  expect(screen.getByText('Hello')).toHaveStyle({color: '#d9583b'});
  // The coach's colours are still passed here, so the missing role alone has to bring back the
  // build's colour.
  screen.rerender(view(null, coral));
  expect(screen.getByText('Hello')).toHaveStyle({color: build});
});

it('useTheme returns the same object on every render, with token names with and without "$"', () => {
  const wrapper = ({children}: {children: ReactNode}) => (
    <VexiaThemeProvider userRole="Client" coachTheme={coral} vuiConfig={vuiConfig}>
      {children}
    </VexiaThemeProvider>
  );
  const {result, rerender} = renderHook(useTheme, {wrapper});
  const first = result.current;
  expect([first.radius[12].val, first.space.$16.val, first.size.true.val]).toEqual([12, 16, 16]);
  expect([first.color.coachPrimary.val, first.color.$textPrimary.val]).toEqual(['#d9583b', vuiColorTokens.textPrimary]);
  // The wrapper renders again with equal colour strings, so `useMemo` keeps its theme object, and
  // that object is the key under which `useTheme` finds its cached result.
  rerender({});
  expect(result.current).toBe(first);
});

it('useVuiConfig throws outside its provider', () => {
  // React logs errors thrown during rendering, and this one is expected.
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  expect(() => renderHook(useVuiConfig)).toThrow('useVuiConfig must be used within a VuiProvider');
});
