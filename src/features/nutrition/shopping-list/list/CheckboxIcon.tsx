/*
 * Draws a checkbox as a single SVG path, whose second part depends on `checked`.
 */
import type {ComponentProps} from 'react';
import Svg, {Path} from 'react-native-svg';

import {legacyColors} from '@/ui/legacy/colors';

interface CheckboxIconProps extends Omit<ComponentProps<typeof Svg>, 'fill'> {
  checked: boolean;
  fill?: string;
}

const SQUARE = 'M7 3h10a4 4 0 0 1 4 4v10a4 4 0 0 1-4 4H7a4 4 0 0 1-4-4V7a4 4 0 0 1 4-4z';
/**
 * Lies within `SQUARE`, so the even-odd rule cuts it out as a hole. The edges at 5 and 19 inside
 * those at 3 and 21 leave a border 2 units wide.
 */
const INSIDE = 'M7 5a2 2 0 0 0-2 2v10a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2V7a2 2 0 0 0-2-2z';
const TICK = 'M10.4 16.6 6.3 12.5l1.4-1.4 2.7 2.7 5.9-5.9 1.4 1.4z';

/** A square, empty or filled with the tick left open. */
export const CheckboxIcon = ({checked, fill = legacyColors.dimGrey, ...props}: CheckboxIconProps) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" {...props}>
    <Path fill={fill} fillRule="evenodd" d={SQUARE + (checked ? TICK : INSIDE)} />
  </Svg>
);
