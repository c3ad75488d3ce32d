import {StyleSheet, useWindowDimensions} from 'react-native';
import {Path, Rect, Svg} from 'react-native-svg';

import {useTheme} from '@/ui';

/** The aspect ratio of the camera preview below the overlay. */
export const PREVIEW_RATIO = 0.75;

/** The size of the SVG's coordinate system. */
const WIDTH = 375;
const HEIGHT = 732;

// The whole area except a square with rounded corners.
const MASK =
  'M0 0H375V732H0Z M60 207H315A18 18 0 0 1 333 225V480A18 18 0 0 1 315 498H60A18 18 0 0 1 42 480V225A18 18 0 0 1 60 207Z';

export function BarcodeScannerOverlay({color}: {color: string}) {
  const {width} = useWindowDimensions();
  const {surfaceOverlay} = useTheme().color;
  const previewHeight = width / PREVIEW_RATIO;
  return (
    <Svg
      viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
      width={width}
      height={previewHeight * 2}
      pointerEvents="none"
      style={[styles.centered, {top: -previewHeight / 2}]}
    >
      <Path d={MASK} fill={surfaceOverlay.val} fillRule="evenodd" />
      <Rect x={44} y={209} width={287} height={287} rx={16} stroke={color} strokeWidth={4} fill="none" />
    </Svg>
  );
}

const styles = StyleSheet.create({centered: {position: 'absolute', left: 0}});
