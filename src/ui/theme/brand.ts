import {darken, getContrast, readableColor, toHex} from 'color2k';

import type {ThemeColors} from './tokens';
import {defaultCoachBrandThemeColors, vuiColorTokens} from './tokens';

/** The colours of a coach's theme that the kits read. The server may lack either. */
export interface CoachBrand {
  primary?: string | null;
  fontOnPrimary?: string | null;
}

type Role = 'Client' | 'Coach' | null | undefined;
type BrandColors = Pick<
  ThemeColors,
  'coachPrimary' | 'coachTextOnPrimary' | 'dataVisPrimary' | 'buttonPrimary' | 'buttonPrimaryPressed'
>;

/** The server knows colours as text, which somebody has typed: what is none, or can’t be seen, counts as not given. */
export function readColor(text: string | null | undefined) {
  try {
    const color = text ? toHex(text) : undefined;
    return color?.match(/^#.{6}00$/) ? undefined : color;
  } catch {
    return undefined;
  }
}

/** Below it, not even large words can be read. */
const MIN_CONTRAST = 2;

/** Whose brand it is: a client sees the coach's colours, everybody else the build's. */
export function brandOf(role: Role, coachTheme: CoachBrand | null | undefined): typeof defaultCoachBrandThemeColors {
  const primary = readColor(coachTheme?.primary);
  if (role !== 'Client' || !primary) return defaultCoachBrandThemeColors;
  const given = readColor(coachTheme?.fontOnPrimary);
  const isReadable = given && getContrast(given, primary) >= MIN_CONTRAST;
  return {coachPrimary: primary, coachTextOnPrimary: isReadable ? given : readableColor(primary)};
}

/**
 * The five colours that depend on who is signed in. Clients see their coach's colour on brand surfaces and charts but
 * neutral dark buttons; coaches and signed-out users see the build's colour on buttons too.
 */
export function brandColors(role: Role, coachTheme: CoachBrand | null | undefined): BrandColors {
  const {coachPrimary, coachTextOnPrimary} = brandOf(role, coachTheme);
  const isClient = role === 'Client';
  return {
    coachPrimary,
    coachTextOnPrimary,
    dataVisPrimary: coachPrimary,
    buttonPrimary: isClient ? vuiColorTokens.buttonPrimary : coachPrimary,
    buttonPrimaryPressed: isClient ? vuiColorTokens.buttonPrimaryPressed : darken(coachPrimary, 0.1),
  };
}
