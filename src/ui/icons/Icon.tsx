/*
 * Draws an icon by name: it finds the component in iconMap, turns size and colour tokens into
 * values from the theme and passes other props through.
 */
import {type ComponentType, memo} from 'react';

import {size as sizes, type SizeToken, type ThemeColors} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';
import type {DrawingInFormsProps} from './createIcon';
import {iconMap, type IconName} from './registry';

type ColorName = keyof ThemeColors;

export interface IconProps extends Omit<DrawingInFormsProps, 'size' | 'color'> {
  name: IconName;
  size?: SizeToken | number;
  color?: `$${ColorName}` | ColorName;
}

const points: Record<string, number> = sizes;
/**
 * Accepts both spellings of a token: "$white" and "white" both give "white".
 */
const withoutDollar = (token: string) => token.replace(/^\$/, '');

export const Icon = memo(({name, size = '$24', color = '$textPrimary', 'aria-label': label, ...rest}: IconProps) => {
  const colors = useColors();
  const Drawing: ComponentType<DrawingInFormsProps> = iconMap[name];
  // A number is used as the size directly, and an unknown colour becomes textPrimary. Since rest
  // follows the label, an explicit accessibilityLabel wins over aria-label.
  return (
    <Drawing
      // react-native-svg ignores `aria-label` on phones.
      accessibilityLabel={label}
      {...rest}
      size={typeof size === 'number' ? size : points[withoutDollar(size)]}
      color={colors[withoutDollar(color) as ColorName] ?? colors.textPrimary}
    />
  );
});
Icon.displayName = 'Icon';
