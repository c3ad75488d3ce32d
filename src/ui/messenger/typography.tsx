/*
 * Builds the messenger's text components from one factory that fixes a size, a default weight and
 * sometimes a colour. Weights become font families through `getFont`, which both the exported
 * style objects and the factory use. At render, the caller's weight and colour are laid over the
 * fixed style, and the caller's `style` comes last. `B1`, `B2` and `H4` take their values from the
 * exported style objects, so a change there reaches both.
 */
import {Text, type TextProps, type TextStyle} from 'react-native';

import {fontFaces} from '../theme/tokens';
import {Colors, Palette} from './tokens';

type FontWeight = 'regular' | 'medium' | 'semiBold' | 'bold';

/** Each weight is a separate font, so don't set `fontWeight`. */
export const getFont = (weight: FontWeight) => ({fontFamily: fontFaces[`$${weight}`]});

export const B1Style = {...getFont('regular'), fontSize: 15};
export const B2Style = {...getFont('regular'), fontSize: 14};
export const H4Style = {...getFont('semiBold'), fontSize: 14};

interface MessengerTextProps extends Omit<TextProps, 'children'> {
  /** Replaces `children`. */
  text?: string | number | null;
  color?: string;
  fontWeight?: FontWeight;
}

const GREY = '#828282';

/** Creates a text component with a fixed style, where only the weight can change. */
function createText(defaultWeight: FontWeight, baseStyle: TextStyle) {
  // Later entries of the style array win, so `style` can override everything before it and `color`
  // replaces the fixed colour. For `H4` with a `fontWeight` of `bold`, the semi-bold family from
  // `H4Style` gives way to the bold one, while size 14 stays.
  return function MessengerText({text, color, fontWeight = defaultWeight, style, ...props}: MessengerTextProps) {
    return (
      <Text {...props} style={[baseStyle, getFont(fontWeight), color ? {color} : undefined, style]}>
        {text}
      </Text>
    );
  };
}

export const H1 = createText('regular', {fontSize: 28, color: Colors.Texts.primary});
export const H2 = createText('semiBold', {fontSize: 20});
export const H3 = createText('semiBold', {fontSize: 16});
export const H4 = createText('semiBold', H4Style);
export const Subtitle1 = createText('semiBold', {fontSize: 16});
export const Subtitle2 = createText('medium', {fontSize: 14, color: Palette.blackText});
export const B1 = createText('regular', B1Style);
export const B2 = createText('regular', B2Style);
export const ButtonMedium = createText('semiBold', {fontSize: 14});
export const Caption = createText('regular', {
  fontSize: 12,
  lineHeight: 20,
  letterSpacing: 0.5,
  color: 'rgba(0, 0, 0, 0.87)',
});
export const Meta = createText('regular', {fontSize: 16, color: GREY});
export const Overline = createText('semiBold', {fontSize: 12, textTransform: 'uppercase'});
export const SubCaps = createText('semiBold', {
  fontSize: 12,
  letterSpacing: 1,
  color: GREY,
  textTransform: 'uppercase',
});
export const TagCaps = createText('semiBold', {fontSize: 10, color: GREY, textTransform: 'uppercase'});
