/*
 * Draws two hands from a single path, a mirrored and faded one behind and a solid one in front,
 * with short lines beside them. The order matters because later shapes cover earlier ones: the
 * white outline has to come before the coloured fill to separate the hands without eating into the
 * front one.
 */
import {G, Path, Svg} from 'react-native-svg';

import type {DrawingProps} from '@/ui/icons/createIcon';

const HAND =
  'M6.2 21.2C4.4 19.9 2.6 16.6 1.7 14.6a1.15 1.15 0 0 1 2-1.1l1.3 1.9V7.6a1.1 1.1 0 0 1 2.2 0v4.2h.4V5.9a1.1 1.1 0 0 1 2.2 0v5.9h.4V6.8a1.1 1.1 0 0 1 2.2 0v5.3h.4V9a1.05 1.05 0 0 1 2.1 0v7c0 2.9-1.3 4.6-3 5.2z';
/**
 * These are open lines, so they are visible only through their stroke.
 */
const CLAP = 'M2.4 6.6 1 5.2M5 4.4 4.2 2.2M8.2 3.4 8.3 1.2';

export const HighFiveIcon = ({size = 20, color, ...surface}: DrawingProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" {...surface}>
    <G transform="translate(25.2 -0.8) rotate(10 12 12) scale(-1 1)">
      <Path d={HAND} fill={color} opacity={0.6} />
    </G>
    <G transform="translate(-1 2.2) rotate(-4 12 12)">
      <Path d={HAND} stroke="white" strokeWidth={2} />
      <Path d={HAND} fill={color} />
    </G>
    <Path d={CLAP} stroke={color} strokeWidth={1.6} strokeLinecap="round" />
  </Svg>
);
