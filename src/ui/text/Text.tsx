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

/** What a text is made of. No numbers: `formatLocaleNumber` turns them into words of the user's language. */
export type TextContent = string | boolean | null | undefined | ReactElement | readonly TextContent[];

export interface TextProps extends Omit<NativeTextProps, keyof TextStyleProps | 'children'>, TextStyleProps {
  children?: TextContent;
  ref?: Ref<NativeText>;
  variant?: TextVariant;
}

const isHeading = (fontSize: number) => fontSize >= 20 && fontSize < 48;

/** Each italic face is a font of its own: with `fontStyle`, Android would use the system's font. */
function getItalicFace(style: StyleProp<TextStyle>): TextStyle | undefined {
  const {fontFamily, fontStyle} = StyleSheet.flatten(style);
  return fontStyle === 'italic' ? {fontFamily: italicFaces[fontFamily ?? ''], fontStyle: 'normal'} : undefined;
}

/** Every text of the app: a variant, and tokens for what differs from it. */
export function Text({variant = 'body1', style: extra, ...props}: TextProps) {
  const colors = useColors();
  const {style: own, rest} = splitStyleProps(props, colors);
  own.color ??= colors.textPrimary;
  // Android enlarges small sizes more than large ones: a heading would outgrow its line height and lose its descenders.
  if (isHeading(Number(own.fontSize ?? textVariants[variant].fontSize)) && getTextScale() > 1)
    own.lineHeight = undefined;
  const style = [textVariants[variant], own, extra];
  return <NativeText {...rest} style={extra ? [style, getItalicFace(style)] : style} />;
}

/** The name of a form control: give it a `nativeID` and the control the same text as `accessibilityLabelledBy`. */
export function Label(props: TextProps) {
  return <Text variant="subtitle2Bold" {...props} />;
}
