import type {ReactNode} from 'react';
import {Circle, Svg} from 'react-native-svg';

export interface FaceProps {
  disabled?: boolean;
}

/** A full disc for the features that its children draw in a box of 32 by 32. */
export function Face({color, children}: {color: string; children: ReactNode}) {
  return (
    <Svg width={32} height={32} viewBox="0 0 32 32" fill="none">
      <Circle cx={16} cy={16} r={16} fill={color} />
      {children}
    </Svg>
  );
}
