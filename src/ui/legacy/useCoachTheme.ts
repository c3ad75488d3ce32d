import {useMemo} from 'react';

import {useProfile} from '@/core/profile/useProfile';

import {brandOf, readColor} from '../theme/brand';
import {defaultCoachBrandThemeColors} from '../theme/tokens';
import {legacyColors} from './colors';

const {coachPrimary, coachTextOnPrimary} = defaultCoachBrandThemeColors;

export const DEFAULT_PAPER_THEME = {
  roundness: 3,
  fonts: {
    thin: {fontFamily: 'Inter-Regular'},
    light: {fontFamily: 'Inter-Regular'},
    regular: {fontFamily: 'Inter-Regular'},
    medium: {fontFamily: 'Inter-Medium'},
  },
  colors: {
    primary: coachPrimary,
    accent: 'blue',
    background: legacyColors.background,
    backdrop: 'white',
    error: 'red',
    surface: 'blue',
    text: '#333',
    disabled: 'gray',
    placeholder: 'gray',
    primaryHighlight: coachPrimary,
    primaryLight: coachPrimary,
    primaryDark: coachPrimary,
    fontOnPrimary: coachTextOnPrimary,
  },
};

type PaperTheme = typeof DEFAULT_PAPER_THEME;
/** The server may know any of them, or none. */
type CoachColors = {[Name in keyof PaperTheme['colors']]?: string | null} & {secondary?: string | null};

export function createCoachTheme(coachColors: CoachColors | null | undefined): PaperTheme {
  if (!coachColors) return DEFAULT_PAPER_THEME;
  const known = Object.fromEntries(
    Object.entries(coachColors).flatMap(([name, text]) => {
      const color = readColor(text);
      return color ? [[name, color]] : [];
    }),
  );
  return {
    ...DEFAULT_PAPER_THEME,
    colors: {
      ...DEFAULT_PAPER_THEME.colors,
      ...known,
      fontOnPrimary: brandOf('Client', coachColors).coachTextOnPrimary,
      accent: known.secondary ?? DEFAULT_PAPER_THEME.colors.accent,
    },
  };
}

/** The older screens' theme: the coach's colours over the defaults. */
export function useCoachTheme() {
  const {themeColors} = useProfile();
  return useMemo(() => createCoachTheme(themeColors), [themeColors]);
}
