/*
 * Draws the tick and the dash for a checkbox. Both are stroked lines, so the tick's `fill` prop
 * sets its stroke colour; the dash is always white.
 */
import Svg, {Path} from 'react-native-svg';

export function CheckMarkSvg({fill = 'white'}: {fill?: string}) {
  return (
    <Svg width={12} height={10} viewBox="0 0 12 10" fill="none">
      <Path d="M1 5.6 4 8.7 11 1" stroke={fill} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
    </Svg>
  );
}

export function IndeterminateSvg() {
  return (
    <Svg width={12} height={2} viewBox="0 0 12 2" fill="none">
      <Path d="M1 1h10" stroke="white" strokeWidth={2} strokeLinecap="round" />
    </Svg>
  );
}
