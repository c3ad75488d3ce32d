/*
 * Text and icon buttons of the legacy kit, both built on `Stack`. `getButtonStyle` turns a variant
 * and a colour scheme into a content colour, a box style and a pressed style, based on the colours
 * from `useLegacyColors`. Callers can override the box through props, but the disabled state is
 * applied after them. While loading, the label stays in place, invisible, under a spinner.
 */
import {getContrast} from 'color2k';
import type {ReactNode} from 'react';
import {ActivityIndicator, StyleSheet} from 'react-native';

import {Stack, type StackProps} from '../layout/Stack';
import type {TextContent} from '../text/Text';
import type {LegacyThemeColors} from './colors';
import type {GlyphName} from './glyphs';
import {MaterialCommunityIcons} from './LegacyIcon';
import {LegacyText, type LegacyTextProps} from './LegacyText';
import {useLegacyColors} from './VexiaLegacyKitProvider';

/**
 * In `themeColors`, `error`, `danger` and `red` are the same shades.
 */
type ColorScheme = 'primary' | 'gray' | 'error' | 'danger' | 'red' | 'info' | 'warning';
type Variant = 'solid' | 'outline' | 'ghost' | 'unstyled';

function getButtonStyle(variant: Variant, scheme: ColorScheme, colors: LegacyThemeColors) {
  const shades = colors[scheme];
  // The primary background can be a brand colour, so the brand also supplies the text colour on
  // it. The other schemes use white.
  const onScheme = scheme === 'primary' ? colors.text.onPrimary : colors.white;
  // The coach's colour may be too light for text and borders.
  const isTooLight = getContrast(shades[600], colors.white) < 3;
  // Contrast runs from 1 (same colour) to 21. Pure yellow on white has about 1.07, so such a brand
  // gets shade 900 for text and 700 for the outline, instead of 600 and 300.
  const contentColor = isTooLight ? shades[900] : shades[600];
  const variantStyles = {
    solid: {content: onScheme, box: {backgroundColor: shades[500]}, pressed: {backgroundColor: shades[700]}},
    outline: {
      content: contentColor,
      box: {borderWidth: 1, borderColor: isTooLight ? shades[700] : shades[300]},
      pressed: {opacity: 0.7},
    },
    ghost: {content: contentColor, box: {}, pressed: {opacity: 0.7}},
    unstyled: {content: colors.text.primaryText, box: {}, pressed: {opacity: 0.7}},
  };
  return variantStyles[variant];
}

/**
 * With `hitSlop` on both sides, each size can be touched over a height of at least 48: 36 + 2 × 6,
 * 44 + 2 × 2, and 48.
 */
const sizes = {
  sm: {minHeight: 36, paddingHorizontal: 12, paddingVertical: 6, hitSlop: 6},
  md: {minHeight: 44, paddingHorizontal: 12, paddingVertical: 10, hitSlop: 2},
  lg: {minHeight: 48, paddingHorizontal: 16, paddingVertical: 12},
} as const;

interface LegacyButtonProps extends Omit<StackProps, 'children'> {
  variant?: Variant;
  colorScheme?: ColorScheme;
  size?: keyof typeof sizes;
  isLoading?: boolean;
  isDisabled?: boolean;
  children?: TextContent;
}

/** The button of the older screens, in the coach's colour for clients. */
export function LegacyButton({
  variant = 'solid',
  colorScheme = 'primary',
  size = 'md',
  isLoading = false,
  isDisabled = false,
  children,
  ...props
}: LegacyButtonProps) {
  const colors = useLegacyColors();
  const {content, box, pressed} = getButtonStyle(variant, colorScheme, colors);
  // Only a solid button has a background to turn grey. The other variants just fade.
  const isGreyed = isDisabled && variant === 'solid';
  // `disabled` comes after the props, so passing it directly has no effect: use `isDisabled`.
  // Loading blocks presses too, but doesn't fade the button. The spinner is positioned absolutely
  // and so doesn't change the size.
  return (
    <Stack
      accessibilityRole="button"
      aria-busy={isLoading}
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      gap="$8"
      borderRadius="$8"
      outlineOffset={2}
      {...sizes[size]}
      {...box}
      {...(isGreyed && {backgroundColor: colors.gray[400]})}
      pressStyle={pressed}
      {...props}
      opacity={isDisabled ? 0.4 : props.opacity}
      disabled={isDisabled || isLoading}
    >
      <Content color={isGreyed ? colors.text.primaryText : content} isHidden={isLoading} isBold={size === 'lg'}>
        {children}
      </Content>
      {isLoading && <ActivityIndicator size="small" color={content} style={StyleSheet.absoluteFill} />}
    </Stack>
  );
}

interface ContentProps extends LegacyTextProps {
  isHidden: boolean;
  isBold: boolean;
}

/** Hidden, not removed, so the button doesn't change size while loading. */
function Content({isHidden, isBold, children, ...props}: ContentProps) {
  // Content other than a plain string gets neither the button's text colour nor its weight and
  // must bring its own.
  if (typeof children !== 'string') return <Stack opacity={isHidden ? 0 : 1}>{children}</Stack>;
  return (
    <LegacyText
      variant="button"
      {...(isBold && {fontWeight: '$bold'})}
      textAlign="center"
      userSelect="none"
      flexShrink={1}
      minWidth={0}
      opacity={isHidden ? 0 : 1}
      {...props}
    >
      {children}
    </LegacyText>
  );
}

interface LegacyIconButtonProps extends Omit<StackProps, 'children'> {
  /** An icon name or an element. Give the button an `aria-label`. */
  icon: GlyphName | Exclude<ReactNode, string>;
  /**
   * Applies to icon names only. An element keeps its own size and colour.
   */
  iconSize?: number;
  variant?: 'ghost' | 'solid';
  isDisabled?: boolean;
}

export function LegacyIconButton({
  icon,
  iconSize = 24,
  variant = 'ghost',
  isDisabled = false,
  ...props
}: LegacyIconButtonProps) {
  const colors = useLegacyColors();
  const {content, box, pressed} = getButtonStyle(variant, 'gray', colors);
  // The ghost variant uses the main text colour instead of the grey shade that `getButtonStyle`
  // returns.
  const color = variant === 'ghost' ? colors.text.primaryText : content;
  return (
    <Stack
      accessibilityRole="button"
      alignItems="center"
      justifyContent="center"
      minWidth={44}
      minHeight={44}
      hitSlop={2}
      borderRadius="$8"
      {...box}
      pressStyle={pressed}
      {...props}
      opacity={isDisabled ? 0.4 : props.opacity}
      disabled={isDisabled}
    >
      {typeof icon === 'string' ? (
        <MaterialCommunityIcons name={icon as GlyphName} size={iconSize} color={color} />
      ) : (
        icon
      )}
    </Stack>
  );
}
