import type {ReactNode} from 'react';
import {Circle, Svg} from 'react-native-svg';

export interface FaceProps {
  disabled?: boolean;
  size?: number;
}

/** A full disc for the features that its children draw in a box of 32 by 32. */
export function Face({color, size = 32, children}: {color: string; size?: number; children: ReactNode}) {
  return (
    <Svg width={size} height={size} viewBox="0 0 32 32" fill="none">
      <Circle cx={16} cy={16} r={16} fill={color} />
      {children}
    </Svg>
  );
}
