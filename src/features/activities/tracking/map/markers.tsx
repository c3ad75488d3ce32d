/*
 * Draws the start and finish markers of a route as SVG. The shapes use fixed view box units, so
 * `width` and `height` scale them as a whole.
 */
import {useId} from 'react';
import {Circle, ClipPath, G, Path, Svg} from 'react-native-svg';

import {legacyColors} from '@/ui/legacy';

interface IconSize {
  width?: number;
  height?: number;
}

export const StartIcon = ({color, width = 16, height = 16}: IconSize & {color: string}) => (
  <Svg width={width} height={height} viewBox="0 0 8 8">
    <Circle cx={4} cy={4} r={2} fill={legacyColors.white} stroke={color} strokeWidth={4} />
  </Svg>
);

/** A chequered pattern of three-unit squares, centred in the icon. */
const CHEQUERS = 'M8 5h3v3h-3zM5 8h3v3h-3zM2 5h3v3h-3zM5 2h3v3h-3zM11 8h3v3h-3zM8 11h3v3h-3zM11 2h3v3h-3zM2 11h3v3h-3z';

/**
 * The outline covers the radii from 5 to 8. The chequers reach further: their corner at 14, 2 is
 * about 8.5 from the centre, so the disc clips it.
 */
export function FinishIcon({isDarkMode = false, width = 22, height = 22}: IconSize & {isDarkMode?: boolean}) {
  // A route with several segments shows several finish icons, and each gets a clip path id of its
  // own.
  const disc = useId();
  const {primaryText: dark, grey100: light} = legacyColors;
  const foreground = isDarkMode ? light : dark;
  return (
    <Svg width={width} height={height} viewBox="0 0 16 16">
      <ClipPath id={disc}>
        <Circle cx={8} cy={8} r={8} />
      </ClipPath>
      <G clipPath={`url(#${disc})`}>
        <Circle cx={8} cy={8} r={8} fill={isDarkMode ? dark : light} />
        <Circle cx={8} cy={8} r={6.5} stroke={foreground} strokeWidth={3} fill="none" />
        <Path d={CHEQUERS} fill={foreground} />
      </G>
    </Svg>
  );
}
