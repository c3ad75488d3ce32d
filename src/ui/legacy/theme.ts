/*
 * Holds the measurements and text styles of the older screens. `getSpacing` scales a fixed list of
 * steps and adds relative sizes, `getSizes` extends that with named widths, and
 * `vexiaLegacyKitTheme` combines both, at a base of 4, with the colours, radii and shadows.
 */
import {themeColors} from './colors';

/**
 * Steps outside this list have no key, so reading one gives undefined instead of a computed value.
 */
const STEPS = [0.5, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 13, 14, 15, 16, 24, 32, 40, 48, 56, 64, 72, 80, 96] as const;
const FRACTIONS = {
  '1/2': '50%',
  '1/3': '33.333%',
  '2/3': '66.666%',
  '1/4': '25%',
  '2/4': '50%',
  '3/4': '75%',
  '1/5': '20%',
  '2/5': '40%',
  '3/5': '60%',
  '4/5': '80%',
  '1/6': '16.666%',
  '2/6': '33.333%',
  '3/6': '50%',
  '4/6': '66.666%',
  '5/6': '83.333%',
} as const;

/** Spacing of the older screens, as multiples of `base`. */
export function getSpacing({base}: {base: number}) {
  // `Object.fromEntries` loses the exact keys, so the cast restores them. With a base of 4, step
  // 0.5 becomes 2 and step 96 becomes 384.
  const steps = Object.fromEntries(STEPS.map(step => [step, base * step])) as Record<(typeof STEPS)[number], number>;
  return {...steps, ...FRACTIONS, px: '1px', full: '100%'} as const;
}

/**
 * Only the entries from `getSpacing` scale with `base`; the named widths and container sizes are
 * fixed.
 */
export const getSizes = ({base}: {base: number}) => ({
  ...getSpacing({base}),
  '3xs': 224,
  '2xs': 256,
  xs: 320,
  sm: 384,
  md: 448,
  lg: 512,
  xl: 576,
  '2xl': 672,
  container: {sm: 640, md: 768, lg: 1024, xl: 1280},
});

export const vexiaLegacyKitTheme = {
  space: getSpacing({base: 4}),
  sizes: getSizes({base: 4}),
  radii: {sm: 4, md: 6, lg: 8, xl: 12},
  fontSizes: {xs: 12, sm: 14, md: 16, lg: 18, xl: 20, '2xl': 24},
  colors: themeColors,
  shadows: {'1-wide': '0px 2px 10px rgba(0, 0, 0, 0.1)', '1-wide-soft': '0px 6px 16px rgba(0, 0, 0, 0.05)'},
  textVariants: {
    h1: {fontSize: 50, lineHeight: 70, fontWeight: '$regular'},
    h2: {fontSize: 40, lineHeight: 56, fontWeight: '$medium'},
    h3: {fontSize: 28, lineHeight: 38.2, fontWeight: '$medium'},
    h4: {fontSize: 24, lineHeight: 33.6, fontWeight: '$medium'},
    h5: {fontSize: 20, lineHeight: 28, fontWeight: '$semiBold'},
    h6: {fontSize: 18, lineHeight: 25.2, fontWeight: '$medium'},
    subtitle1: {fontSize: 16, lineHeight: 22.4, fontWeight: '$semiBold'},
    subtitle2: {fontSize: 14, lineHeight: 19.6, fontWeight: '$semiBold'},
    body1: {fontSize: 16, lineHeight: 22.4, fontWeight: '$regular'},
    body2: {fontSize: 14, lineHeight: 19.6, fontWeight: '$regular'},
    caption: {fontSize: 12, lineHeight: 16.8, fontWeight: '$regular'},
    button: {fontSize: 16, lineHeight: 22.4, fontWeight: '$semiBold'},
  },
} as const;
