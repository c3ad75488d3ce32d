import {createContext, type ReactNode, useContext, useMemo} from 'react';

import type {Translate} from '@/i18n';

import {brandColors, type CoachBrand} from './brand';
import {radius, size, space, type ThemeColors, vuiColorTokens, zIndex} from './tokens';

/** Translated texts and formats that the app provides to the UI kit. */
export interface VuiConfig {
  calendarStrip: {getWeekDayLetter: (date: Date) => string};
  datePicker: {
    formatDate: (date: Date, mode: 'date' | 'time' | 'datetime' | 'countdown') => string;
    t: Translate;
  };
  actionSheet: {labels: {closeButton: string}};
}

const ColorsContext = createContext<ThemeColors>(vuiColorTokens);
const VuiConfigContext = createContext<VuiConfig | null>(null);

interface VuiProviderProps {
  /** Pass the same object while nothing changes: a new one re-renders every UI component. */
  theme: ThemeColors;
  vuiConfig: VuiConfig;
  children: ReactNode;
}

export function VuiProvider({theme, vuiConfig, children}: VuiProviderProps) {
  return (
    <ColorsContext value={theme}>
      <VuiConfigContext value={vuiConfig}>{children}</VuiConfigContext>
    </ColorsContext>
  );
}

interface VexiaThemeProviderProps {
  coachTheme?: CoachBrand | null;
  userRole?: 'Client' | 'Coach' | null;
  vuiConfig: VuiConfig;
  children: ReactNode;
}

/** Applies the coach's brand to the UI kit. */
export function VexiaThemeProvider({coachTheme, userRole, vuiConfig, children}: VexiaThemeProviderProps) {
  const {primary, fontOnPrimary} = coachTheme ?? {};
  const theme = useMemo(
    () => ({...vuiColorTokens, ...brandColors(userRole, primary ? {primary, fontOnPrimary} : null)}),
    [userRole, primary, fontOnPrimary],
  );
  return (
    <VuiProvider theme={theme} vuiConfig={vuiConfig}>
      {children}
    </VuiProvider>
  );
}

export function useVuiConfig() {
  const config = useContext(VuiConfigContext);
  if (!config) throw new Error('useVuiConfig must be used within a VuiProvider');
  return config;
}

/** For components of the UI kit. Screens use `useTheme`. */
export const useColors = () => useContext(ColorsContext);

type Values<T> = {[Key in keyof T as Key | `$${Key & (string | number)}`]: {val: T[Key]}};

function withDollarKeys<T extends object>(scale: T) {
  return Object.fromEntries(
    Object.entries(scale).flatMap(([key, val]) => [
      [key, {val}],
      [`$${key}`, {val}],
    ]),
  ) as Values<T>;
}

const scales = {
  space: withDollarKeys(space),
  size: withDollarKeys(size),
  radius: withDollarKeys(radius),
  zIndex: withDollarKeys(zIndex),
};

const buildTheme = (colors: ThemeColors) => ({...scales, color: withDollarKeys(colors)});

/** Cached, because every list row calls `useTheme`. */
const themes = new WeakMap<ThemeColors, ReturnType<typeof buildTheme>>();

/** Raw values for drawing and animations: `useTheme().color.textPrimary.val`, `useTheme().space.$16.val`. */
export function useTheme() {
  const colors = useColors();
  const cached = themes.get(colors);
  if (cached) return cached;
  const theme = buildTheme(colors);
  themes.set(colors, theme);
  return theme;
}
