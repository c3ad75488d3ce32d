/* oxlint-disable vexia/no-raw-colors -- illustrations have the same colours for every brand */
import type {ComponentProps} from 'react';
import {Circle, Path, Svg} from 'react-native-svg';

/** A gold medal with space for a number. */
export const MedalIcon = (props: ComponentProps<typeof Svg>) => (
  <Svg width={108} height={108} viewBox="0 0 108 108" fill="none" {...props}>
    <Circle cx={54} cy={54} r={52} fill="#F9D063" />
    <Path
      fill="#fff"
      fillOpacity={0.3}
      d="M2.1 57.8L57.8 2.1A52 52 0 0 1 71.8 5.1L5.1 71.8A52 52 0 0 1 2.1 57.8zM7.7 77.7L77.7 7.7A52 52 0 0 1 82.2 10.3L10.3 82.2A52 52 0 0 1 7.7 77.7zM28.5 99.3L99.3 28.5A52 52 0 0 1 105.2 45.2L45.2 105.2A52 52 0 0 1 28.5 99.3z"
    />
    <Circle cx={54} cy={54} r={40} fill="#EF7E00" />
    <Circle cx={55} cy={55} r={38} fill="#F39E1A" />
    <Path
      fill="#F7E29D"
      fillOpacity={0.2}
      d="M17.0 56.2L56.2 17.0A38 38 0 0 1 69.1 19.7L19.7 69.1A38 38 0 0 1 17.0 56.2zM22.0 73.9L73.9 22.0A38 38 0 0 1 77.3 24.2L24.2 77.3A38 38 0 0 1 22.0 73.9zM36.1 88.0L88.0 36.1A38 38 0 0 1 92.2 47.5L47.5 92.2A38 38 0 0 1 36.1 88.0z"
    />
  </Svg>
);
