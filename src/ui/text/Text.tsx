import type {ReactElement, Ref} from 'react';
import {
  Text as NativeText,
  type TextProps as NativeTextProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
} from 'react-native';

import {splitStyleProps, type TextStyleProps} from '../theme/styleProps';
import {fontFaces, type FontWeightToken, italicFaces} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';
import {getTextScale} from './textScale';

const style = (fontSize: number, lineHeight: number, weight: FontWeightToken, letterSpacing = 0) => ({
  fontFamily: fontFaces[weight],
  fontSize,
  lineHeight,
  letterSpacing,
});

export const textVariants = StyleSheet.create({
  title1: style(22, 28, '$bold', 0.4),
  title2: style(20, 24, '$semiBold'),
  headline: style(16, 20, '$semiBold'),
  subtitle1: style(15, 20, '$regular'),
  subtitle1Bold: style(15, 20, '$semiBold'),
  subtitle2: style(13, 16, '$regular'),
  subtitle2Bold: style(13, 16, '$semiBold'),
  body1: style(15, 20, '$regular'),
  body2: style(13, 18, '$regular'),
  button1: style(16, 24, '$regular'),
  button1Bold: style(16, 24, '$semiBold'),
  button2: style(15, 24, '$regular'),
  button2Bold: style(15, 24, '$semiBold'),
  caption1: style(12, 16, '$regular'),
  caption2: style(11, 16, '$regular'),
  micro: style(9, 12, '$medium'),
  distance: style(96, 96, '$bold'),
  time: style(48, 48, '$semiBold'),
});

export type TextVariant = keyof typeof textVariants;

/** Excludes numbers: format them with `formatLocaleNumber`. */
export type TextContent = string | boolean | null | undefined | ReactElement | readonly TextContent[];

export interface TextProps extends Omit<NativeTextProps, keyof TextStyleProps | 'children'>, TextStyleProps {
  children?: TextContent;
  ref?: Ref<NativeText>;
  variant?: TextVariant;
}

const isHeading = (fontSize: number) => fontSize >= 20 && fontSize < 48;

/** Italic faces are separate fonts. With `fontStyle`, Android would fall back to the system font. */
function getItalicFace(style: StyleProp<TextStyle>): TextStyle | undefined {
  const {fontFamily, fontStyle} = StyleSheet.flatten(style);
  return fontStyle === 'italic' ? {fontFamily: italicFaces[fontFamily ?? ''], fontStyle: 'normal'} : undefined;
}

/** Displays all of the app's text. Props override the variant's style. */
export function Text({variant = 'body1', style: extra, ...props}: TextProps) {
  const colors = useColors();
  const {style: own, rest} = splitStyleProps(props, colors);
  own.color ??= colors.textPrimary;
  // Android scales small sizes more than large ones, so a heading would outgrow its line height and be clipped.
  if (isHeading(Number(own.fontSize ?? textVariants[variant].fontSize)) && getTextScale() > 1)
    own.lineHeight = undefined;
  const style = [textVariants[variant], own, extra];
  return <NativeText {...rest} style={extra ? [style, getItalicFace(style)] : style} />;
}

/** The label of a form control. Set its `nativeID` as the control's `accessibilityLabelledBy`. */
export function Label(props: TextProps) {
  return <Text variant="subtitle2Bold" {...props} />;
}
