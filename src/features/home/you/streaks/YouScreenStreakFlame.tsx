/*
 * Draws a flame in one colour, scaled to a given width at a fixed ratio of 30 to 35.
 */
import type {ComponentProps} from 'react';
import {Path, Svg} from 'react-native-svg';

interface YouScreenStreakFlameProps extends Omit<ComponentProps<typeof Svg>, 'color'> {
  color: string;
  /** Its width. */
  size?: number;
}

const FLAME =
  'M15 35C6.7 35 0 28.9 0 21.2C0 16.5 1.9 12.6 4.9 9.3C5.3 12 6.5 13.9 8.7 14.9C9 8.9 12.2 3.4 18.4 0C18.1 4.7 20.3 7.9 23.7 11.3C27.3 14.9 30 17.4 30 21.6C30 29.2 23.3 35 15 35Z';

/**
 * The default width of 24 gives a height of 28. Other props are spread last, so a caller's
 * `width`, `height` or `viewBox` wins.
 */
export const YouScreenStreakFlame = ({color, size = 24, ...props}: YouScreenStreakFlameProps) => (
  <Svg width={size} height={(size * 35) / 30} viewBox="0 0 30 35" {...props}>
    <Path d={FLAME} fill={color} fillRule="evenodd" />
  </Svg>
);
