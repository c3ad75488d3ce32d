/*
 * Draws a filled circle, by default of size 20 in the unread colour, passing `style` and
 * `children` to `Circle`.
 */
import {Circle, type StackProps} from '../layout/Stack';
import {Colors} from './tokens';

interface ColorDotProps extends Pick<StackProps, 'style' | 'children'> {
  color?: string;
  size?: number;
}

export const ColorDot = ({color = Colors.Notifications.unreadBg, size = 20, ...props}: ColorDotProps) => (
  <Circle size={size} backgroundColor={color} {...props} />
);
