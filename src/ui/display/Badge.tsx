/*
 * Draws a coloured box around a number or a short text, or a small dot if there is no value.
 * `Badge` decides only on the position: alone, or pinned over the corner of its children.
 * `BadgeBox` derives the height, font and padding from the value, then spreads the remaining props
 * last, so callers can override the computed styles.
 */
import type {ReactNode} from 'react';
import {View} from 'react-native';

import {Stack, type StackProps} from '../layout/Stack';
import {Text} from '../text/Text';

type BadgeSize = 'small' | 'medium' | 'large';

export interface BadgeProps extends Omit<StackProps, 'children'> {
  /** Without a value, or with 0, the badge is a dot. */
  value?: number | string;
  size?: BadgeSize;
  colorVariant?: 'info' | 'error' | 'inactive';
  edge?: 'circular' | 'rounded';
  withBorder?: boolean;
  /** If given, the badge is placed at their top right corner. */
  children?: ReactNode;
}

/**
 * Larger numbers are cut to this without a plus sign: 150 is shown as 99. Strings aren't limited.
 */
const MAX_VISIBLE = 99;
/**
 * Far more than half of each height, so the ends become half circles.
 */
const FULLY_ROUND = 100000;
const RING = 2;

/**
 * Used as height and as minimum width. A medium number has 4 of padding on both sides and a text
 * at least 8 wide, which makes 16: one digit gives a circle, longer values a pill.
 */
const sides = {small: 8, medium: 16, large: 24};
const fills = {info: '$chatHighlight', error: '$badgePrimary', inactive: '$badgeInactive'} as const;
const numberVariants = {small: 'caption2', medium: 'caption2', large: 'subtitle2Bold'} as const;

/** A count, a short text or a dot. */
export function Badge({children, ...props}: BadgeProps) {
  if (!children) return <BadgeBox {...props} />;
  return (
    <View>
      {children}
      <BadgeBox position="absolute" top={-6} right={-6} zIndex={1} {...props} />
    </View>
  );
}

function BadgeBox({
  value,
  size = 'medium',
  colorVariant = 'info',
  edge = 'circular',
  withBorder,
  ...props
}: BadgeProps) {
  // 0, an empty string and a missing value all give a dot. The string "0" doesn't: it is shown as
  // text.
  const isDot = !value;
  const isText = typeof value === 'string';
  // The border would otherwise cover the dot.
  const side = isDot ? sides.small + (withBorder ? RING : 0) : sides[size];
  return (
    <Stack
      alignItems="center"
      justifyContent="center"
      backgroundColor={fills[colorVariant]}
      borderRadius={edge === 'circular' ? FULLY_ROUND : '$4'}
      height={side}
      minWidth={side}
      paddingHorizontal={isDot ? 0 : isText ? 6 : 4}
      {...(withBorder && {borderWidth: RING, borderColor: '$surfaceSecondary'})}
      {...props}
    >
      {!isDot && (
        <Text
          variant={isText && size === 'medium' ? 'micro' : numberVariants[size]}
          color="$textInvertPrimary"
          textAlign="center"
          minWidth={8}
          numberOfLines={1}
          maxFontSizeMultiplier={1}
        >
          {isText ? value : String(Math.min(value, MAX_VISIBLE))}
        </Text>
      )}
    </Stack>
  );
}
