/* oxlint-disable vexia/no-raw-colors -- the services' brand colours */
import {Path, Rect, Svg} from 'react-native-svg';

/**
 * Width and height alike. The drawings use a fixed 48 by 48 view box and scale to this.
 */
interface ServiceLogoProps {
  size: number;
}

/**
 * Later strokes cover earlier ones where they meet, so the order of the paths shapes the joins.
 */
export const GoogleFitLogo = ({size}: ServiceLogoProps) => (
  <Svg width={size} height={size} viewBox="0 0 48 48" fill="none" strokeWidth={6.5} strokeLinecap="round">
    <Path d="M38 27 24 41" stroke="#34a853" />
    <Path d="M24 41 10 27" stroke="#fbbc05" />
    <Path d="M24 13a9.9 9.9 0 0 1 14 14" stroke="#4285f4" />
    <Path d="M10 27a9.9 9.9 0 0 1 14-14l5.5 5.5" stroke="#ea4335" />
  </Svg>
);

/**
 * The inset of 2.5 keeps the border inside the view box.
 */
export const AppleHealthLogo = ({size}: ServiceLogoProps) => (
  <Svg width={size} height={size} viewBox="0 0 48 48">
    <Rect x={2.5} y={2.5} width={43} height={43} rx={10.5} fill="#fff" stroke="#e4e4e8" />
    <Path d="M29 29.5 20.6 21.1a5.95 5.95 0 0 1 8.4-8.4a5.95 5.95 0 0 1 8.4 8.4z" fill="#ff2d55" />
  </Svg>
);
