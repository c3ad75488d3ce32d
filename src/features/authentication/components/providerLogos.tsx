/* oxlint-disable vexia/no-raw-colors -- official logo colours */
import {Path, Svg} from 'react-native-svg';

/**
 * Equals the side of each `viewBox`, so one path unit is one layout unit. Another value scales the
 * logos without changing the paths.
 */
const SIZE = 24;

/**
 * Four strokes rather than filled shapes, each starting where the previous one ends: red stops at
 * (4.4, 8.3), where yellow begins. The last one also draws the bar to the centre.
 */
export const GoogleLogo = () => (
  <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24" fill="none" strokeWidth={4}>
    <Path d="M18.4 6.4A8.5 8.5 0 0 0 4.4 8.3" stroke="#ea4335" />
    <Path d="M4.4 8.3a8.5 8.5 0 0 0 0 7.4" stroke="#fbbc05" />
    <Path d="M4.4 15.7a8.5 8.5 0 0 0 13.2 2.7" stroke="#34a853" />
    <Path d="M17.6 18.4a8.5 8.5 0 0 0 2.9-6.4H12" stroke="#4285f4" />
  </Svg>
);

/**
 * Both paths inherit their fill from `Svg`.
 */
export const AppleLogo = () => (
  <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24" fill="#000">
    <Path d="M15.9 1.2c.1 1.2-.4 2.4-1.1 3.2c-.8.9-2 1.6-3.1 1.5c-.2-1.1.4-2.4 1.1-3.1c.8-.9 2.1-1.5 3.1-1.6z" />
    <Path d="M19.9 8.1c-1.4.9-2.2 2.2-2.2 3.9c0 1.9 1.1 3.4 2.8 4.1c-.4 1.2-1 2.3-1.7 3.3c-1 1.5-2 2.6-3.4 2.6c-1.3 0-1.8-.8-3.4-.8c-1.6 0-2.1.8-3.4.8c-1.4 0-2.5-1.3-3.5-2.8c-2.1-3.1-2.9-7.6-.9-10.3c1-1.4 2.5-2.3 4.1-2.3c1.5 0 2.6.9 3.8.9c1.2 0 2.3-1 4.2-1c1.4.1 2.7.6 3.6 1.6z" />
  </Svg>
);

/**
 * The circle has to come first, because later paths are drawn on top.
 */
export const FacebookLogo = () => (
  <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24">
    <Path d="M12 1a11 11 0 1 1 0 22a11 11 0 0 1 0-22z" fill="#1877f2" />
    <Path
      d="M10.3 23v-7.8H7.5V12h2.8V9.6c0-2.9 1.7-4.4 4.3-4.4c1.2 0 2.3.2 2.3.2v2.7h-1.4c-1.4 0-1.8.9-1.8 1.7V12h3.1l-.5 3.2h-2.6V23z"
      fill="#fff"
    />
  </Svg>
);
