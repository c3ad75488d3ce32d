/*
 * Wraps an icon in a round, pressable `Stack` with the button role. A name is drawn with the given
 * colour and size, while a function draws itself; children follow the icon.
 */
import type {ReactNode} from 'react';

import {Stack, type StackProps} from '../layout/Stack';
import type {GlyphName} from '../legacy/glyphs';
import {MaterialCommunityIcons} from '../legacy/LegacyIcon';
import {Palette} from './tokens';

interface MessengerIconButtonProps extends StackProps {
  /** An icon name or a render function. Give the button an `aria-label`. */
  icon: GlyphName | (() => ReactNode);
  /** Only applies to named icons, like `iconSize`. */
  color?: string;
  iconSize?: number;
  size?: 'medium' | 'small';
}

export function MessengerIconButton({
  icon,
  color = Palette.greyIcons,
  iconSize = 24,
  size = 'medium',
  children,
  ...props
}: MessengerIconButtonProps) {
  // Other props are spread after the defaults, so a caller's own `padding`, `borderRadius` or
  // `pressStyle` replaces the one here.
  return (
    <Stack
      accessibilityRole="button"
      padding={size === 'medium' ? 12 : 3}
      borderRadius={99999}
      pressStyle={{backgroundColor: 'rgba(0,0,0,0.1)'}}
      {...props}
    >
      {typeof icon === 'string' ? <MaterialCommunityIcons name={icon} color={color} size={iconSize} /> : icon()}
      {children}
    </Stack>
  );
}
