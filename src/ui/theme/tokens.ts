/*
 * Defines the values behind the style tokens and the types of their names. Colours are mostly
 * picked from the palette by purpose, while the brand entries follow one primary colour that the
 * environment can set. The number scales map a token's name to its value, and the token types put
 * a `$` before their keys, so a key added to a scale is at once a valid token. Resolving a token
 * removes the `$` again, except for font weights, whose keys include it.
 */
import {readableColor, transparentize} from 'color2k';

import {AppEnv} from '@/core/env';

import {palette} from './palette';

/**
 * Has to be a colour that `color2k` can parse: `readableColor` reads it while this module loads,
 * so an invalid value would throw on import.
 */
const buildPrimary = AppEnv.primaryColor ?? '#3b5757';

/** Used unless there is a coach's brand. */
export const defaultCoachBrandThemeColors = {
  coachPrimary: buildPrimary,
  coachTextOnPrimary: readableColor(buildPrimary),
};

/** All colours, named by purpose. The coach's brand replaces some of them at runtime: see `brandColors`. */
export const vuiColorTokens = {
  white: palette.white,
  black: palette.black,
  brightYellow: palette.orange400,

  ...defaultCoachBrandThemeColors,

  dataVisPrimary: defaultCoachBrandThemeColors.coachPrimary,
  dataVisSecondary: palette.grey200,

  textPrimary: palette.grey900,
  textSecondary: palette.grey600,
  textTertiary: palette.grey400,
  textInvertPrimary: palette.grey50,
  textInvertSecondary: palette.grey400,
  textInvertTertiary: palette.grey600,
  textError: palette.red500,
  textWarning: palette.orange500,
  textInfo: palette.blue500,
  textSuccess: palette.green500,

  surfacePrimary: palette.white,
  surfaceSecondary: palette.grey50,
  surfaceTertiary: palette.grey100,
  surfaceTertiaryPressed: palette.grey300,
  surfaceInvert: palette.grey900,
  surfaceOverlay: transparentize(palette.grey900, 0.4),
  surfaceOverlayMin: transparentize(palette.grey900, 0.55),

  buttonPrimary: palette.grey900,
  buttonPrimaryPressed: palette.black,
  buttonSecondary: palette.grey200,
  buttonSecondaryPressed: palette.grey300,
  buttonNegative: palette.red500,
  buttonNegativePressed: palette.red600,
  buttonPositive: palette.green500,
  buttonPositivePressed: palette.green600,
  buttonDisabled: palette.grey300,
  buttonGhostPressed: palette.grey200,

  borderPrimary: palette.grey200,
  borderPrimaryActive: palette.grey500,
  borderSecondary: palette.grey300,
  borderError: palette.red200,
  borderErrorActive: palette.red500,
  borderWarning: palette.orange200,
  borderInfo: palette.blue200,
  borderSuccess: palette.green200,

  chatHighlight: palette.blue500,
  chatBubbleBackground: palette.blue100,
  chatBubbleBackgroundPressed: palette.blue200,

  badgePrimary: palette.red500,
  badgeInactive: palette.grey400,

  iconSquareBlue: palette.blue300,
  iconSquareGreen: palette.green400,
  iconSquareRed: palette.red300,
  iconSquareOrange: palette.orange400,
  iconSquarePink: palette.pink,
  iconSquareGrey: palette.grey700,
  iconBackground: palette.grey300,

  progressPrimary: palette.green700,
  progressBackground: palette.grey200,
  progressBackgroundActive: palette.grey900,

  controlsUnselected: palette.grey300,
  controlsSelected: palette.grey900,
  controlsDisabled: palette.grey200,
  controlsDisabledHandle: palette.grey100,

  formPrimary: palette.white,
  formPrimaryActive: palette.grey50,
  formNegative: palette.red50,
  formNegativeActive: palette.red50,
  formDisabled: palette.grey100,

  tagPrimary: palette.grey100,
  tagPrimaryPressed: palette.grey200,
  tagSelected: palette.blue400,
  tagSelectedPressed: palette.blue500,

  alertBackgroundInfo: palette.blue50,
  alertBackgroundWarning: palette.orange50,
  alertBackgroundError: palette.red50,
  alertBackgroundSuccess: palette.green50,

  streakCircleColor: palette.red400,
  streakCircleFreezeColor: palette.blue300,

  leadStateYellow: palette.orange300,
  leadStateGrey: palette.grey500,
  leadStateBlue: palette.blue500,
  leadStateGreen: palette.green500,
  leadStateRed: palette.red500,
  leadStatePink: palette.pink,
  leadStateOrange: palette.orange500,
};

/**
 * Every key is required, so a theme is made by spreading the brand colours over these defaults,
 * not from the brand colours alone.
 */
export type ThemeColors = Record<keyof typeof vuiColorTokens, string>;

/**
 * `true` names the default step: `$true` and `$16` both give 16.
 */
export const space = {4: 4, 8: 8, 12: 12, true: 16, 16: 16, 20: 20, 24: 24, 32: 32, 64: 64} as const;
/**
 * Has the steps of `space` plus 48, so `$48` compiles for a width but not for a margin.
 */
export const size = {4: 4, 8: 8, 12: 12, true: 16, 16: 16, 20: 20, 24: 24, 32: 32, 48: 48, 64: 64} as const;
/**
 * Has no `true` step, unlike `space` and `size`. The 0 lets `$0` ask for square corners.
 */
export const radius = {0: 0, 4: 4, 8: 8, 12: 12, 16: 16, 24: 24} as const;
export const zIndex = {4: 4, 8: 8, 12: 12, true: 16, 16: 16, 20: 20, 24: 24, 32: 32, 64: 64} as const;

/**
 * Names are the sizes themselves, not positions in a sequence: `$15` is 15. Line heights have
 * their own scale and aren't derived from these, so a text sets both.
 */
export const fontSize = {9: 9, 11: 11, 12: 12, 13: 13, 15: 15, 16: 16, 18: 18, 20: 20, 22: 22, 48: 48, 96: 96} as const;
export const lineHeight = {12: 12, 16: 16, 18: 18, 20: 20, 24: 24, 28: 28, 48: 48, 96: 96} as const;
/**
 * The token for 0.4 is `$0.4`. Only the leading `$` is cut off in the lookup, so the dot stays
 * part of the key.
 */
export const letterSpacing = {0: 0, 0.4: 0.4} as const;

/**
 * Both spellings name the same colour, and `resolveColor` accepts either.
 */
export type ColorToken = `$${keyof ThemeColors}` | `$color.${keyof ThemeColors}`;
/**
 * Number keys become text in the template: this allows `'$4'`, `'$16'` and `'$true'`, but not the
 * number 16.
 */
export type SpaceToken = `$${keyof typeof space}`;
export type SizeToken = `$${keyof typeof size}`;
export type RadiusToken = `$${keyof typeof radius}`;
export type ZIndexToken = `$${keyof typeof zIndex}`;
export type FontSizeToken = `$${keyof typeof fontSize}`;
export type LineHeightToken = `$${keyof typeof lineHeight}`;
export type LetterSpacingToken = `$${keyof typeof letterSpacing}`;
/**
 * Written out, because `fontFaces` takes its keys from this type: a weight added here doesn't
 * compile until it has a font there.
 */
export type FontWeightToken = '$regular' | '$medium' | '$semiBold' | '$bold';

/** Each weight is a separate font file. */
export const fontFaces: Record<FontWeightToken, string> = {
  $regular: 'Inter-Regular',
  $medium: 'Inter-Medium',
  $semiBold: 'Inter-SemiBold',
  $bold: 'Inter-Bold',
};

/** Italics exist in two weights only. */
export const italicFaces: Record<string, string> = {
  'Inter-Regular': 'Inter-Italic',
  'Inter-Medium': 'Inter-Italic',
  'Inter-SemiBold': 'Inter-BoldItalic',
  'Inter-Bold': 'Inter-BoldItalic',
};
