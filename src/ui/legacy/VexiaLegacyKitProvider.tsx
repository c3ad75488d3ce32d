import {createContext, type ReactNode, useContext, useMemo} from 'react';

import {useUser} from '@/core/login/UserContext';

import {type CoachBrand, getBrand} from '../theme/brand';
import {type LegacyThemeColors, themeColors} from './colors';
import {getHues} from './getHues';

const LegacyColorsContext = createContext<LegacyThemeColors>(themeColors);

interface VexiaLegacyKitProviderProps {
  coachTheme?: CoachBrand | null;
  children: ReactNode;
}

/** Applies the brand to the legacy kit. Unlike in the main kit, clients see primary buttons in the coach's colour. */
export function VexiaLegacyKitProvider({coachTheme, children}: VexiaLegacyKitProviderProps) {
  const {role} = useUser();
  const {coachPrimary, coachTextOnPrimary} = getBrand(role, coachTheme);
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

/** The legacy colours, including the current brand. */
export const useLegacyColors = () => useContext(LegacyColorsContext);
