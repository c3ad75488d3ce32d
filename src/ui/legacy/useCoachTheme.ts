/*
 * Turns the coach's colours from the profile into a complete theme. `createCoachTheme` does the
 * merging as a pure function, and the hook feeds it the profile's colours and memoizes the result.
 */
import {useMemo} from 'react';

import {useProfile} from '@/core/profile/useProfile';

import {getBrand, parseColor} from '../theme/brand';
import {defaultCoachBrandThemeColors} from '../theme/tokens';
import {legacyColors} from './colors';

const {coachPrimary, coachTextOnPrimary} = defaultCoachBrandThemeColors;

/**
 * Returned by reference when there are no coach colours, so it is shared by its users and must not
 * be mutated.
 */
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
/** Any of them may be missing on the server. */
type CoachColors = {[Name in keyof PaperTheme['colors']]?: string | null} & {secondary?: string | null};

export function createCoachTheme(coachColors: CoachColors | null | undefined): PaperTheme {
  if (!coachColors) return DEFAULT_PAPER_THEME;
  const known = Object.fromEntries(
    Object.entries(coachColors).flatMap(([name, text]) => {
      // Entries that don't parse are dropped; if kept, a null would overwrite the default in the
      // spread below.
      const color = parseColor(text);
      return color ? [[name, color]] : [];
    }),
  );
  // The order matters: coach colours replace defaults, then the last two entries replace both. So
  // `accent` comes from `secondary` or the default, even if the coach's data has an `accent`.
  return {
    ...DEFAULT_PAPER_THEME,
    colors: {
      ...DEFAULT_PAPER_THEME.colors,
      ...known,
      fontOnPrimary: getBrand('Client', coachColors).coachTextOnPrimary,
      accent: known.secondary ?? DEFAULT_PAPER_THEME.colors.accent,
    },
  };
}

/** The theme of the older screens: the coach's colours, with defaults for the missing ones. */
export function useCoachTheme() {
  const {themeColors} = useProfile();
  return useMemo(() => createCoachTheme(themeColors), [themeColors]);
}
