/*
 * Separates a component's style props from its other props and turns tokens such as `$16` into
 * values. Short names are first translated to long ones, then a lookup table tells which scale
 * resolves the property's tokens. The name lists feed both that table and the prop types, so the
 * compiler and the runtime agree on what is a style prop. Colours come from the theme that the
 * caller passes in, while the other scales are fixed.
 */
import type {TextStyle, ViewStyle} from 'react-native';

import {
  type ColorToken,
  fontFaces,
  fontSize,
  type FontSizeToken,
  type FontWeightToken,
  letterSpacing,
  type LetterSpacingToken,
  lineHeight,
  type LineHeightToken,
  radius,
  type RadiusToken,
  size,
  type SizeToken,
  space,
  type SpaceToken,
  type ThemeColors,
  zIndex,
  type ZIndexToken,
} from './tokens';

/**
 * A short name only works if its long name is in the lookup table. Otherwise the prop would end up
 * in `rest` under its short key.
 */
const shorthands = {
  p: 'padding',
  px: 'paddingHorizontal',
  py: 'paddingVertical',
  pt: 'paddingTop',
  pb: 'paddingBottom',
  pl: 'paddingLeft',
  pr: 'paddingRight',
  m: 'margin',
  mx: 'marginHorizontal',
  my: 'marginVertical',
  mt: 'marginTop',
  mb: 'marginBottom',
  ml: 'marginLeft',
  mr: 'marginRight',
  w: 'width',
  h: 'height',
  miw: 'minWidth',
  mih: 'minHeight',
  f: 'flex',
  fd: 'flexDirection',
  fg: 'flexGrow',
  fs: 'flexShrink',
  ai: 'alignItems',
  jc: 'justifyContent',
  bg: 'backgroundColor',
  br: 'borderRadius',
  bw: 'borderWidth',
  bbw: 'borderBottomWidth',
  bbc: 'borderBottomColor',
  ov: 'overflow',
  pos: 'position',
  zi: 'zIndex',
  l: 'left',
  b: 'bottom',
  ta: 'textAlign',
} as const;

/**
 * Offsets such as `top` take the same tokens as padding, margins and gaps.
 */
const SPACE = [
  'padding',
  'paddingHorizontal',
  'paddingVertical',
  'paddingTop',
  'paddingBottom',
  'paddingLeft',
  'paddingRight',
  'margin',
  'marginHorizontal',
  'marginVertical',
  'marginTop',
  'marginBottom',
  'marginLeft',
  'marginRight',
  'gap',
  'rowGap',
  'columnGap',
  'top',
  'right',
  'bottom',
  'left',
] as const;
const SIZE = ['width', 'height', 'minWidth', 'minHeight', 'maxWidth', 'maxHeight', 'flexBasis'] as const;
const RADIUS = [
  'borderRadius',
  'borderTopLeftRadius',
  'borderTopRightRadius',
  'borderBottomLeftRadius',
  'borderBottomRightRadius',
] as const;
const COLOR = [
  'backgroundColor',
  'borderColor',
  'borderTopColor',
  'borderRightColor',
  'borderBottomColor',
  'borderLeftColor',
  'color',
  'textDecorationColor',
] as const;
/**
 * These have no tokens. They are listed so that they land in `style` instead of `rest`.
 */
const PLAIN = [
  'flex',
  'flexDirection',
  'flexGrow',
  'flexShrink',
  'flexWrap',
  'alignItems',
  'alignSelf',
  'alignContent',
  'justifyContent',
  'borderWidth',
  'borderTopWidth',
  'borderRightWidth',
  'borderBottomWidth',
  'borderLeftWidth',
  'borderStyle',
  'borderCurve',
  'outlineOffset',
  'overflow',
  'position',
  'display',
  'opacity',
  'aspectRatio',
  'transform',
  // Use `boxShadow` for all shadows: the older shadow properties look different on each platform.
  'boxShadow',
] as const;
const TEXT = [
  'textAlign',
  'textTransform',
  'textDecorationLine',
  'textAlignVertical',
  'fontVariant',
  'includeFontPadding',
  'userSelect',
] as const;

type Tokens = Record<(typeof SPACE)[number], SpaceToken> &
  Record<(typeof SIZE)[number], SizeToken> &
  Record<(typeof RADIUS)[number], RadiusToken> &
  Record<(typeof COLOR)[number], ColorToken> &
  Record<'zIndex', ZIndexToken> &
  Record<'fontSize', FontSizeToken> &
  Record<'lineHeight', LineHeightToken> &
  Record<'letterSpacing', LetterSpacingToken>;

type PlainName = (typeof PLAIN)[number] | (typeof TEXT)[number];

/**
 * The intersection with `keyof Style` drops names that the style type lacks, so `fontSize` is
 * accepted for text but not for views.
 */
type LongProps<Style> = {
  [Name in keyof Style & (keyof Tokens | PlainName)]?: Style[Name] | (Name extends keyof Tokens ? Tokens[Name] : never);
};
type Shorthands = typeof shorthands;
/**
 * Keeps a short name only where its long name exists: `ta` stands for `textAlign`, so text props
 * have it and view props don't.
 */
type ShortProps<Long> = {
  [Short in keyof Shorthands as Shorthands[Short] extends keyof Long ? Short : never]?: Long[Shorthands[Short] &
    keyof Long];
};

/** Style props of the layout components: plain values or tokens, with long or short names. */
export type ViewStyleProps = LongProps<ViewStyle> & ShortProps<LongProps<ViewStyle>>;
/**
 * `fontWeight` is added by hand because it is in none of the lists: its tokens choose a font
 * family, and plain weights such as 700 aren't accepted.
 */
export type TextStyleProps = LongProps<TextStyle> & ShortProps<LongProps<TextStyle>> & {fontWeight?: FontWeightToken};

/**
 * Built once, when the module loads. Colours get a marker instead of a scale, because their values
 * depend on the theme at render time.
 */
const scaleOf = new Map<string, Readonly<Record<string, number>> | 'color' | 'plain'>([
  ...SPACE.map(name => [name, space] as const),
  ...SIZE.map(name => [name, size] as const),
  ...RADIUS.map(name => [name, radius] as const),
  ...COLOR.map(name => [name, 'color'] as const),
  ...[...PLAIN, ...TEXT].map(name => [name, 'plain'] as const),
  ['zIndex', zIndex],
  ['fontSize', fontSize],
  ['lineHeight', lineHeight],
  ['letterSpacing', letterSpacing],
]);

/** Resolves a colour token in the current theme and returns other colours unchanged. */
export function resolveColor(value: string, colors: ThemeColors): string {
  if (!value.startsWith('$')) return value;
  // Cuts seven characters from `$color.textPrimary` and one from `$textPrimary`, so both find the
  // same key. An unknown token is returned as it came.
  return colors[value.slice(value.startsWith('$color.') ? 7 : 1) as keyof ThemeColors] ?? value;
}

/** Splits props into resolved styles and the rest. Runs on every render of every layout component, so keep it fast. */
export function splitStyleProps(props: object, colors: ThemeColors) {
  const style: Record<string, unknown> = {};
  const rest: Record<string, unknown> = {};
  for (const key in props) {
    const value = (props as Record<string, unknown>)[key];
    const name: string = (shorthands as Record<string, string>)[key] ?? key;
    const scale = scaleOf.get(name);
    // Must come before the `!scale` check: `fontWeight` has no entry in the map and would
    // otherwise go to `rest`.
    if (name === 'fontWeight') {
      if (value !== undefined) style.fontFamily = fontFaces[value as FontWeightToken];
    } else if (!scale) {
      rest[key] = value;
    } else if (value !== undefined) {
      // Undefined never gets here, so an undefined `bg` can't erase an earlier `backgroundColor`.
      // Plain values, including 0, are kept as they are. For `p: '$16'`, the `$` is cut off and
      // `space['16']` gives 16.
      if (typeof value !== 'string' || !value.startsWith('$')) style[name] = value;
      else
        style[name] =
          scale === 'color' ? resolveColor(value, colors) : scale === 'plain' ? value : scale[value.slice(1)];
    }
  }
  return {style, rest};
}
