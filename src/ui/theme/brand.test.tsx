import {render, renderHook, screen} from '@testing-library/react-native';
import {darken, readableColor} from 'color2k';
import type {ReactNode} from 'react';

import {Text} from '../text/Text';
import {brandColors} from './brand';
import {defaultCoachBrandThemeColors, vuiColorTokens} from './tokens';
import {useTheme, useVuiConfig, type VuiConfig, VexiaThemeProvider} from './VexiaThemeProvider';

const build = defaultCoachBrandThemeColors.coachPrimary;
const coral = {primary: '#d9583b', fontOnPrimary: '#ffffff'};
const vuiConfig = {} as VuiConfig;

describe('who sees which brand', () => {
  const ofBuild = {coachPrimary: build, coachTextOnPrimary: readableColor(build), dataVisPrimary: build};
  const dark = {buttonPrimary: '#1E2F2F', buttonPrimaryPressed: '#0D1717'};
  const branded = {buttonPrimary: build, buttonPrimaryPressed: darken(build, 0.1)};

  it.each([
    [
      'a client',
      'Client',
      coral,
      {coachPrimary: '#d9583b', coachTextOnPrimary: '#ffffff', dataVisPrimary: '#d9583b', ...dark},
    ],
    ['a client before the coach is known', 'Client', null, {...ofBuild, ...dark}],
    ['a coach', 'Coach', coral, {...ofBuild, ...branded}],
    ['a signed-out user', null, coral, {...ofBuild, ...branded}],
  ] as const)('%s', (_who, role, coachTheme, expected) => {
    expect(brandColors(role, coachTheme)).toEqual(expected);
  });

  it.each(['7b3b5e', 'transparent'])('goes on with the build’s where the coach’s is %s', primary => {
    expect(brandColors('Client', {primary, fontOnPrimary: '#ffffff'})).toEqual({...ofBuild, ...dark});
  });

  it.each([
    ['none', null, '#000'],
    ['no colour', 'wihte', '#000'],
    ['one that nobody can read', '#ffffff', '#000'],
    ['a readable one', '#1e2f2f', '#1e2f2f'],
  ])('finds a readable text colour where the coach has chosen %s', (_given, fontOnPrimary, expected) => {
    expect(brandColors('Client', {primary: '#ffe14d', fontOnPrimary}).coachTextOnPrimary).toBe(expected);
  });
});

it('redraws with the coach’s colours when they arrive, and with the build’s after a logout', () => {
  const view = (role: 'Client' | null, coachTheme: typeof coral | null) => (
    <VexiaThemeProvider userRole={role} coachTheme={coachTheme} vuiConfig={vuiConfig}>
      <Text color="$coachPrimary">Hello</Text>
    </VexiaThemeProvider>
  );
  render(view('Client', null));
  expect(screen.getByText('Hello')).toHaveStyle({color: build});
  screen.rerender(view('Client', coral));
  expect(screen.getByText('Hello')).toHaveStyle({color: '#d9583b'});
  screen.rerender(view(null, coral));
  expect(screen.getByText('Hello')).toHaveStyle({color: build});
});

it('gives raw values by either form of a token’s name', () => {
  const wrapper = ({children}: {children: ReactNode}) => (
    <VexiaThemeProvider userRole="Client" coachTheme={coral} vuiConfig={vuiConfig}>
      {children}
    </VexiaThemeProvider>
  );
  const {result, rerender} = renderHook(useTheme, {wrapper});
  const first = result.current;
  expect([first.radius[12].val, first.space.$16.val, first.size.true.val]).toEqual([12, 16, 16]);
  expect([first.color.coachPrimary.val, first.color.$textPrimary.val]).toEqual(['#d9583b', vuiColorTokens.textPrimary]);
  rerender({});
  expect(result.current).toBe(first);
});

it('names the missing provider', () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  expect(() => renderHook(useVuiConfig)).toThrow('useVuiConfig must be used within a VuiProvider');
});
