/* oxlint-disable vexia/no-raw-colors -- the services' own colours */
import {Path, Rect, Svg} from 'react-native-svg';

interface GoogleLogoProps {
  width?: number;
  height?: number;
  isDisabled?: boolean;
}

export function GoogleLogo({width = 20, height = 20, isDisabled = false}: GoogleLogoProps) {
  const shape = (color: string) => ({fill: isDisabled ? '#8d8d8d' : color, fillRule: 'evenodd'}) as const;
  return (
    <Svg width={width} height={height} viewBox="0 0 18 18">
      <Path d="M9 7.36H17.85A9 9 0 0 1 14.54 16.09L12.36 13.29A5.45 5.45 0 0 0 14.14 10.8H9z" {...shape('#4285f4')} />
      <Path d="M14.54 16.09A9 9 0 0 1 .98 13.09L4.14 11.47A5.45 5.45 0 0 0 12.36 13.29z" {...shape('#34a853')} />
      <Path d="M.98 13.09A9 9 0 0 1 .84 5.2L4.06 6.7A5.45 5.45 0 0 0 4.14 11.47z" {...shape('#fbbc05')} />
      <Path d="M.84 5.2A9 9 0 0 1 15.58 2.86L12.99 5.28A5.45 5.45 0 0 0 4.06 6.7z" {...shape('#ea4335')} />
    </Svg>
  );
}

interface ServiceLogoProps {
  size: number;
}

export const GoogleFitLogo = ({size}: ServiceLogoProps) => (
  <Svg width={size} height={size} viewBox="0 0 48 48" fill="none" strokeWidth={6.5} strokeLinecap="round">
    <Path d="M38 27 24 41" stroke="#34a853" />
    <Path d="M24 41 10 27" stroke="#fbbc05" />
    <Path d="M24 13a9.9 9.9 0 0 1 14 14" stroke="#4285f4" />
    <Path d="M10 27a9.9 9.9 0 0 1 14-14l5.5 5.5" stroke="#ea4335" />
  </Svg>
);

export const AppleHealthLogo = ({size}: ServiceLogoProps) => (
  <Svg width={size} height={size} viewBox="0 0 48 48">
    <Rect x={2.5} y={2.5} width={43} height={43} rx={10.5} fill="#fff" stroke="#e4e4e8" />
    <Path d="M29 29.5 20.6 21.1a5.95 5.95 0 0 1 8.4-8.4a5.95 5.95 0 0 1 8.4 8.4z" fill="#ff2d55" />
  </Svg>
);
