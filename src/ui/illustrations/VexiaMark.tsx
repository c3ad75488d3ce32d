/*
 * Draws the logo mark from two paths, sized by height.
 */
import type {ComponentProps} from 'react';
import {Path, Svg} from 'react-native-svg';

import {logoPaths} from './brandShapes';

interface VexiaMarkProps extends Omit<ComponentProps<typeof Svg>, 'color' | 'height'> {
  height?: number;
  color?: string;
}

export function VexiaMark({height = 41, color = '#1E2F2F', ...props}: VexiaMarkProps) {
  // The width keeps the 36.5 to 41 ratio, so a height of 82 gives 73. Props spread last can
  // override it.
  return (
    <Svg width={(height * 36.5) / 41} height={height} viewBox="0 0 36.5 41" fill={color} {...props}>
      <Path d={logoPaths.stem} />
      <Path d={logoPaths.leaf} />
    </Svg>
  );
}
