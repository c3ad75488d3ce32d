/*
 * Colours of the older screens and the lookup that turns a path into one of them. `themeColors`
 * holds the defaults, including the default brand, and its shape defines which paths
 * `LegacyColorPath` accepts, so a colour added there can be used by path at once.
 */
import {palette, type Step, STEPS} from '../theme/palette';
import {defaultCoachBrandThemeColors} from '../theme/tokens';
import {getHues} from './getHues';

const {white} = palette;
const black = '#000000';

/**
 * Gathers the palette's flat entries into one object by step: `palette.red600` becomes `red[600]`.
 */
const scale = (name: 'red' | 'orange' | 'blue') =>
  Object.fromEntries(STEPS.map(step => [step, palette[`${name}${step}`]])) as Record<Step, string>;

const red = scale('red');
const orange = scale('orange');

/** Colours of the older screens, by path ("text.primaryText", "gray.200"). `useLegacyColors` adds the brand. */
export const themeColors = {
  white,
  black,
  background: '#F6F6F6',
  info: scale('blue'),
  red,
  error: red,
  danger: red,
  warning: orange,
  amber: orange,
  primary: getHues(defaultCoachBrandThemeColors.coachPrimary),
  success: {dark: '#059669'},
  gray: {
    50: '#FAF9F7',
    100: '#F5F4F2',
    150: '#F0F0F0',
    200: '#E8E6E3',
    300: '#D8D5D1',
    400: '#AAA59F',
    500: '#7A756F',
    600: '#5A5550',
    700: '#45413D',
    800: '#2B2826',
    900: '#1D1B19',
  },
  lightGray: '#FAFAFA',
  text: {
    primaryText: '#333333',
    secondaryText: '#737171',
    subtext: '#979797',
    contrast: white,
    disabled: '#A6A6A6',
    onPrimary: defaultCoachBrandThemeColors.coachTextOnPrimary,
  },
  vexiaCvi: {textPrimary: '#1E2F2F', background: '#EFEFE8', inputBorder: '#6e6e6e'},
  secondary: {main: '#525661', light: '#7E838E', dark: '#292D37', contrastText: white},
  exhaustion: {effortless: '#4BB0F5', easy: '#92D8FF', moderate: '#F2CD4C', hard: '#F2A35D', maximum: '#EC7B7B'},
};

export type LegacyThemeColors = typeof themeColors;

/** More colours of the older screens, without nesting. */
export const legacyColors = {
  primaryText: '#333333',
  secondaryText: '#737171',
  grey: '#a6afb8',
  cloud: '#d8e2ec',
  snow: '#f8fcff',
  lightGrey: '#f3f6f9',
  primaryPink: '#E94A8A',
  yellow: '#ffe57c',
  white: '#FFFFFF',
  black: '#000000',
  darkGrey: '#333333',
  paleGrey: '#8a95a0',
  dimGrey: '#737171',
  borderGrey: '#eaeaea',
  background: '#F6F6F6',
  successGreen: '#4CAF50',
  halfGrey: '#f6f6f6',
  secondaryMain: '#525661',
  successMain: '#4CAF50',
  grey100: '#F0F0F0',
};

/**
 * A plain colour gives its name ("white"), a group one path for each of its keys ("gray.200"). A
 * group's name alone is not a path.
 */
type PathOf<Colors> = {
  [Name in keyof Colors & string]: Colors[Name] extends string
    ? Name
    : `${Name}.${keyof Colors[Name] & (string | number)}`;
}[keyof Colors & string];

export type LegacyColorPath = PathOf<LegacyThemeColors>;

/** Resolves a path such as "gray.200" and returns other colours unchanged. */
export function resolveLegacyColor(color: string, colors: LegacyThemeColors): string {
  // "gray.200" splits into "gray" and "200" and gives "#E8E6E3". A colour with a dot, such as
  // "rgba(0,0,0,0.5)", is split too, but its first part matches no group, so it is returned whole.
  const [group = '', shade] = color.split('.');
  const found: unknown = (colors as Record<string, unknown>)[group];
  if (typeof found === 'string') return found;
  // A group without a shade also comes back unchanged: "red" is then the platform's own red, not
  // one of the shades above. So does a path with an unknown shade.
  return (shade && (found as Record<string, string> | undefined)?.[shade]) || color;
}
