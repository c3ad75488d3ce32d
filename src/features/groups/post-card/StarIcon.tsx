/*
 * Draws a star with a white rim by painting the same path twice, first with a wide white stroke
 * and then with a narrower coloured one on top.
 */
import {Path, Svg} from 'react-native-svg';

import type {DrawingProps} from '@/ui/icons/createIcon';

/** Marks the people who run the group. */
export const StarIcon = ({size = 16, color, ...surface}: DrawingProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" {...surface}>
    <Path d={STAR} stroke="white" strokeWidth={6.5} strokeLinejoin="round" />
    <Path d={STAR} fill={color} stroke={color} strokeWidth={2.5} strokeLinejoin="round" />
  </Svg>
);

/**
 * It can be declared after the component because it is read only during rendering, once the module
 * has been evaluated.
 */
const STAR = 'M12 4.6l2.3 4.8 5.2.7-3.8 3.6.9 5.2-4.6-2.5-4.6 2.5.9-5.2-3.8-3.6 5.2-.7z';
