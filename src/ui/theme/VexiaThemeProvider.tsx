import type {ReactNode} from 'react';
import {createContext, useContext, useMemo} from 'react';

import {brandColors, type CoachBrand} from './brand';
import {radius, size, space, type ThemeColors, vuiColorTokens, zIndex} from './tokens';

/** What the kit asks of the app: words and formats that depend on the language. */
export interface VuiConfig {
  calendarStrip: {getWeekDayLetter: (date: Date) => string};
  datePicker: {
    formatDate: (date: Date, mode: 'date' | 'time' | 'datetime' | 'countdown') => string;
    t: (key: string) => string;
  };
  actionSheet: {labels: {closeButton: string}};
}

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

const ColorsContext = createContext<ThemeColors>(vuiColorTokens);
const VuiConfigContext = createContext<VuiConfig | null>(null);

interface VexiaThemeProviderProps {
  coachTheme?: CoachBrand | null;
  userRole?: 'Client' | 'Coach' | null;
  vuiConfig: VuiConfig;
  children: ReactNode;
}

/** The one place where the coach's brand enters the kit. */
export function VexiaThemeProvider({coachTheme, userRole, vuiConfig, children}: VexiaThemeProviderProps) {
  const {primary, fontOnPrimary} = coachTheme ?? {};
  const colors = useMemo(() => {
    const brand = primary && fontOnPrimary ? {primary, fontOnPrimary} : null;
    return {...vuiColorTokens, ...brandColors(userRole, brand)};
  }, [userRole, primary, fontOnPrimary]);
  return (
    <ColorsContext value={colors}>
      <VuiConfigContext value={vuiConfig}>{children}</VuiConfigContext>
    </ColorsContext>
  );
}

export function useVuiConfig() {
  const config = useContext(VuiConfigContext);
  if (!config) throw new Error('useVuiConfig must be used within a VuiProvider');
  return config;
}

/** The colours in force, by token name: for the kit's own components. */
export const useColors = () => useContext(ColorsContext);

/** Raw values for code that draws or animates: `useTheme().color.textPrimary.val`, `useTheme().space.$16.val`. */
export function useTheme() {
  const colors = useColors();
  return useMemo(() => ({...scales, color: withDollarKeys(colors)}), [colors]);
}
