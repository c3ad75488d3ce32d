/* oxlint-disable vexia/no-raw-colors -- illustrations have the same colours for every brand */
import {Path, Svg} from 'react-native-svg';

/**
 * Outline style that the paths below share. The const assertion keeps "round" a literal type
 * instead of a plain string.
 */
const ink = {stroke: '#1E2F2F', strokeWidth: 1.6, strokeLinecap: 'round', strokeLinejoin: 'round'} as const;

interface PushPermissionImageProps {
  width?: number | string;
  height?: number | string;
}

/**
 * Later paths cover earlier ones, so their order matters. The drawing keeps its proportions: in a
 * 192 by 192 square it is 140 high, centred vertically.
 */
export const PushPermissionImage = ({width = '100%', height = '100%'}: PushPermissionImageProps) => (
  <Svg width={width} height={height} viewBox="0 0 192 140" fill="none">
    <Path {...ink} d="M102 82c18 14 44 20 50 6c5-13-13-20-19-8c-6 13 12 24 28 12c13-10 21-36 24-72" />
    <Path {...ink} fill="#CED1D0" d="M54 78l6 34l16-22l52-62z" />
    <Path {...ink} fill="#EFF0F0" d="M10 62l118-34l-74 50z" />
    <Path {...ink} fill="#EFF0F0" d="M72 92l56-64l-22 78z" />
  </Svg>
);
