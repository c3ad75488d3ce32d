/*
 * Draws an outlined map pin in the theme's secondary text colour, on a 24 by 24 grid that the view
 * box scales to the requested size.
 */
import {Circle, Path, Svg} from 'react-native-svg';

import {useColors} from '@/ui/theme/VexiaThemeProvider';

/** On an activity that was recorded on the way. */
export function GPSMark({size}: {size: number}) {
  const {textSecondary} = useColors();
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" stroke={textSecondary} strokeWidth={1.75}>
      <Path d="M12 21.5c4.6-4.3 7-8 7-11.5a7 7 0 0 0-14 0c0 3.5 2.4 7.2 7 11.5Z" strokeLinejoin="round" />
      <Circle cx={12} cy={10} r={2.5} />
    </Svg>
  );
}
