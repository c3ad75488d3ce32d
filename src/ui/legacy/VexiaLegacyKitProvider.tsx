import {createContext, type ReactNode, useContext, useMemo} from 'react';

import {useUser} from '@/core/login/UserContext';

import {brandOf, type CoachBrand} from '../theme/brand';
import {type LegacyThemeColors, themeColors} from './colors';
import {getHues} from './hues';

const LegacyColorsContext = createContext<LegacyThemeColors>(themeColors);

interface VexiaLegacyKitProviderProps {
  coachTheme?: CoachBrand | null;
  children: ReactNode;
}

/** Lays the brand over the older kit. Unlike in the main kit, a client's primary buttons have the coach's colour here. */
export function VexiaLegacyKitProvider({coachTheme, children}: VexiaLegacyKitProviderProps) {
  const {role} = useUser();
  const {coachPrimary, coachTextOnPrimary} = brandOf(role, coachTheme);
  const colors = useMemo(
    () => ({
      ...themeColors,
      primary: getHues(coachPrimary),
      text: {...themeColors.text, onPrimary: coachTextOnPrimary},
    }),
    [coachPrimary, coachTextOnPrimary],
  );
  return <LegacyColorsContext value={colors}>{children}</LegacyColorsContext>;
}

/** The older kit's colours with the brand in force. */
export const useLegacyColors = () => useContext(LegacyColorsContext);
