import {transparentize} from 'color2k';

import {Stack, type StackProps} from '../layout/Stack';
import {palette} from '../theme/palette';

export interface CardProps extends StackProps {
  /** Whether presses are highlighted. Defaults to true if there is an `onPress`. */
  isPressable?: boolean;
  checked?: boolean;
}

export const CARD_BORDER_RADIUS = '$16';

const shadow = (offset: number, blur: number, opacity: number) =>
  `0px ${offset}px ${blur}px ${transparentize(palette.black, 1 - opacity)}`;

const RESTING = shadow(4, 8, 0.08);
const CHECKED = shadow(1, 2, 0.16);
const pressedStyle = {backgroundColor: '$surfaceSecondary', boxShadow: shadow(1, 4, 0.12)} as const;

/**
 * With `onPress`, the card is a button. If it contains other buttons, pass `accessibilityRole={undefined}`: browsers
 * don't allow nested buttons.
 */
export function Card({onPress, isPressable = Boolean(onPress), checked = false, ...props}: CardProps) {
  return (
    <Stack
      accessibilityRole={onPress ? 'button' : undefined}
      backgroundColor="$surfacePrimary"
      boxShadow={checked ? CHECKED : RESTING}
      borderRadius={CARD_BORDER_RADIUS}
      borderCurve="continuous"
      padding="$16"
      onPress={onPress}
      pressStyle={isPressable ? pressedStyle : undefined}
      {...props}
    />
  );
}
