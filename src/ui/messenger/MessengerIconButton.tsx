import type {ReactNode, Ref} from 'react';
import {Pressable, type PressableProps, type StyleProp, type View, type ViewStyle} from 'react-native';

import type {GlyphName} from '../legacy/glyphs';
import {MaterialCommunityIcons} from '../legacy/LegacyIcon';
import {Palette} from './tokens';

interface MessengerIconButtonProps extends Omit<PressableProps, 'style' | 'children'> {
  ref?: Ref<View>;
  /** A glyph's name, or what draws another icon. Give the button an `aria-label`. */
  icon: GlyphName | (() => ReactNode);
  /** Of a glyph given by name, as is `iconSize`. */
  color?: string;
  iconSize?: number;
  size?: 'medium' | 'small';
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A round button of the messenger. */
export function MessengerIconButton({
  icon,
  color = Palette.greyIcons,
  iconSize = 24,
  size = 'medium',
  style,
  children,
  ...props
}: MessengerIconButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...props}
      style={({pressed}) => [
        {padding: size === 'medium' ? 12 : 3, borderRadius: 99999},
        {backgroundColor: pressed ? 'rgba(0,0,0,0.1)' : 'rgba(0,0,0,0)'},
        style,
      ]}
    >
      {typeof icon === 'string' ? <MaterialCommunityIcons name={icon} color={color} size={iconSize} /> : icon()}
      {children}
    </Pressable>
  );
}
