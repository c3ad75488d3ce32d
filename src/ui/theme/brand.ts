import {darken, getContrast, readableColor, toHex} from 'color2k';

import type {ThemeColors} from './tokens';
import {defaultCoachBrandThemeColors, vuiColorTokens} from './tokens';

/** The coach's colours as sent by the server, which may be missing. */
export interface CoachBrand {
  primary?: string | null;
  fontOnPrimary?: string | null;
}

type Role = 'Client' | 'Coach' | null | undefined;
type BrandColors = Pick<
  ThemeColors,
  'coachPrimary' | 'coachTextOnPrimary' | 'dataVisPrimary' | 'buttonPrimary' | 'buttonPrimaryPressed'
>;

/** The coach enters colours as text. Returns undefined if it isn't a colour or is fully transparent. */
export function parseColor(text: string | null | undefined) {
  try {
    const color = text ? toHex(text) : undefined;
    return color?.match(/^#.{6}00$/) ? undefined : color;
  } catch {
    return undefined;
  }
}

/** Below this contrast, even large text is unreadable. */
const MIN_CONTRAST = 2;

/** Clients see their coach's colours, everyone else the app's own. */
export function getBrand(role: Role, coachTheme: CoachBrand | null | undefined): typeof defaultCoachBrandThemeColors {
  const primary = parseColor(coachTheme?.primary);
  if (role !== 'Client' || !primary) return defaultCoachBrandThemeColors;
  const fontColor = parseColor(coachTheme?.fontOnPrimary);
  const isReadable = fontColor && getContrast(fontColor, primary) >= MIN_CONTRAST;
  return {coachPrimary: primary, coachTextOnPrimary: isReadable ? fontColor : readableColor(primary)};
}

/**
 * The colours that depend on the user. Clients see their coach's colour on brand surfaces and charts, but neutral dark
 * buttons. Coaches and signed-out users see the app's own colour on buttons too.
 */
export function brandColors(role: Role, coachTheme: CoachBrand | null | undefined): BrandColors {
  const {coachPrimary, coachTextOnPrimary} = getBrand(role, coachTheme);
  const isClient = role === 'Client';
  return {
    coachPrimary,
    coachTextOnPrimary,
    dataVisPrimary: coachPrimary,
    buttonPrimary: isClient ? vuiColorTokens.buttonPrimary : coachPrimary,
    buttonPrimaryPressed: isClient ? vuiColorTokens.buttonPrimaryPressed : darken(coachPrimary, 0.1),
  };
}
