import type {ReactNode} from 'react';
import {Circle, Svg} from 'react-native-svg';

export interface FaceProps {
  disabled?: boolean;
  size?: number;
}

/** A circle. The children draw the face in a 32 × 32 view box. */
export function Face({color, size = 32, children}: {color: string; size?: number; children: ReactNode}) {
  return (
    <Svg width={size} height={size} viewBox="0 0 32 32" fill="none">
      <Circle cx={16} cy={16} r={16} fill={color} />
      {children}
    </Svg>
  );
}
