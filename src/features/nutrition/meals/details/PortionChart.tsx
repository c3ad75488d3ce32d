import Svg, {Circle, Path} from 'react-native-svg';

import {useColors} from '@/ui/theme/VexiaThemeProvider';

const SIZE = 18;
const CENTRE = SIZE / 2;
const RADIUS = 7;

/** The end point of a slice that starts at the top and runs clockwise. */
function getEndPoint(share: number) {
  const angle = share * 2 * Math.PI;
  return [CENTRE + RADIUS * Math.sin(angle), CENTRE - RADIUS * Math.cos(angle)]
    .map(coordinate => coordinate.toFixed(2))
    .join(' ');
}

/** Shows the client's portion as a pie chart. Only multiples of 5% are supported. */
export function PortionChart({percent}: {percent: number}) {
  const {coachPrimary, borderSecondary} = useColors();
  if (percent < 0 || percent > 100 || percent % 5 !== 0) return null;
  const share = percent / 100;
  return (
    <Svg width={SIZE} height={SIZE} fill="none">
      <Circle cx={CENTRE} cy={CENTRE} r={RADIUS + 1} stroke={borderSecondary} />
      {percent === 100 && <Circle cx={CENTRE} cy={CENTRE} r={RADIUS} fill={coachPrimary} />}
      {percent > 0 && percent < 100 && (
        <Path
          d={`M${CENTRE} ${CENTRE}V${CENTRE - RADIUS}A${RADIUS} ${RADIUS} 0 ${share > 0.5 ? 1 : 0} 1 ${getEndPoint(share)}Z`}
          fill={coachPrimary}
        />
      )}
    </Svg>
  );
}
