/*
 * Defines the messenger's spacing, borders and colours as constants. `Palette` holds the raw
 * colours, and `Colors` assigns them, together with the primary colour and its shades, to purposes
 * such as notifications or message bubbles. All of it is computed once, when the module loads, so
 * the values don't react to a theme provider.
 */
import {darken, lighten} from 'color2k';

import {themeColors} from '../legacy/colors';
import {defaultCoachBrandThemeColors} from '../theme/tokens';

/**
 * `Box` accepts these names for its `gap`, so `gap="xSmall"` means 8; renaming a key affects those
 * props too.
 */
export const Spacing = {
  none: 0,
  xxxSmall: 2,
  xxSmall: 4,
  xSmall: 8,
  small: 12,
  medium: 16,
  large: 20,
  xLarge: 24,
  xxLarge: 32,
  xxxLarge: 48,
} as const;

export const Border = {radius: 12, medRadius: 12, bigRadius: 20, inputWidth: 1} as const;

/**
 * `greyText` has eight hex digits, the last two being its opacity: 99 is 153 of 255, or 60%, so
 * its look depends on what lies behind it.
 */
export const Palette = {
  mediumGreyText: '#737171',
  greenDark: '#007D65',
  greenPrimary: '#03977A',
  greenLight: '#6FCF96',
  redWarning: '#EB5757',
  torchRed: '#F7ADB9',
  redPale: '#FCE5E5',
  yellowPale: '#FDF7E4',
  turquoisePale: '#D9EFEB',
  yellow: '#F2C94C',
  purple: '#9B51E0',
  blackText: '#333333',
  greyText: '#312E2E99',
  darkGreyText: '#999999',
  greyIcons: '#A1B4B8',
  greyLight: '#D5DFE0',
  greyMedium: '#e3e4e6',
  greyMessageBg: themeColors.gray[100],
  greyVeryLight: '#FAFAFA',
  white: '#FFFFFF',
} as const;

// The app's own colour, not the coach's: a chat looks the same to both.
const primary = defaultCoachBrandThemeColors.coachPrimary;
/**
 * color2k shifts the HSL lightness by the given amount: 0.1 would take a lightness of 45% to 55%.
 */
const primaryLight = lighten(primary, 0.1);

/**
 * Change a shade in `Palette` to affect each purpose that refers to it, or an entry here to affect
 * one purpose alone. `greyIcons`, for instance, serves input labels, disabled buttons and inactive
 * icons.
 */
export const Colors = {
  primary,
  primaryDark: darken(primary, 0.1),
  primaryLight,
  Texts: {primary: Palette.blackText, secondary: Palette.greyText, lightGrey: Palette.greyLight, action: primary},
  Graph: {
    goalLine: primaryLight,
    weightLine: primary,
    dotOutline: primary,
    dotOutlineInactive: Palette.greyText,
    dotCenter: Palette.white,
    bg: Palette.greyVeryLight,
    areaUnderCurve: lighten(primary, 0.5),
    calorieLine: '#008F81',
    statusBg: Palette.greyMessageBg,
  },
  Notifications: {
    newNotification: Palette.redWarning,
    errorBg: Palette.redPale,
    warningBg: Palette.yellowPale,
    successBg: Palette.turquoisePale,
    unreadBg: primary,
  },
  Status: {pending: Palette.yellow, folllowUp: Palette.purple, notSetup: Palette.greyLight},
  Input: {
    bgGrey: Palette.greyMessageBg,
    bgWhite: Palette.white,
    border: primary,
    borderGrey: Palette.greyLight,
    placeholderGray: Palette.mediumGreyText,
    label: Palette.greyIcons,
  },
  Button: {
    primary,
    secondary: Palette.white,
    bg: Palette.greyMessageBg,
    toggled: primary,
    disabled: Palette.greyIcons,
  },
  Icon: {
    activeAlert: Palette.redWarning,
    fillAllSeen: Palette.greyIcons,
    inactive: Palette.greyIcons,
    fill: primary,
    fillSelected: Palette.white,
  },
  Message: {
    bgUser: Palette.greyMessageBg,
    bgCoach: primary,
    textCoach: Palette.white,
    textTimestamp: Palette.darkGreyText,
  },
  Misc: {divider: Palette.greyLight, lightBg: Palette.greyVeryLight},
} as const;
