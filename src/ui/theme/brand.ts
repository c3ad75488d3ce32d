import {darken} from 'color2k';

import type {ThemeColors} from './tokens';
import {defaultCoachBrandThemeColors, vuiColorTokens} from './tokens';

/** The colours of a coach's theme that the kit reads. */
export interface CoachBrand {
  primary: string;
  fontOnPrimary: string;
}

type BrandColors = Pick<ThemeColors, 'coachPrimary' | 'coachTextOnPrimary' | 'dataVisPrimary' | 'buttonPrimary' | 'buttonPrimaryPressed'>;

/**
 * The five colours that depend on who is signed in. Clients see their coach's colour on brand surfaces and charts but
 * neutral dark buttons; coaches and signed-out users see the build's colour on buttons too.
 */
export function brandColors(userRole: 'Client' | 'Coach' | null | undefined, coachTheme: CoachBrand | null | undefined): BrandColors {
  const isClient = userRole === 'Client';
  const {coachPrimary, coachTextOnPrimary} =
    isClient && coachTheme
      ? {coachPrimary: coachTheme.primary, coachTextOnPrimary: coachTheme.fontOnPrimary}
      : defaultCoachBrandThemeColors;
  return {
    coachPrimary,
    coachTextOnPrimary,
    dataVisPrimary: coachPrimary,
    buttonPrimary: isClient ? vuiColorTokens.buttonPrimary : coachPrimary,
    buttonPrimaryPressed: isClient ? vuiColorTokens.buttonPrimaryPressed : darken(coachPrimary, 0.1),
  };
}
