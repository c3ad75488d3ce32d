import {createElement, type ReactElement} from 'react';
import {Path, Svg} from 'react-native-svg';

const ink = '#1E2F2F';

export const line = (d: string, strokeWidth = 1.2) => (
  <Path d={d} stroke={ink} strokeWidth={strokeWidth} strokeLinecap="round" strokeLinejoin="round" />
);

/** A line given by its outline: for lines that end behind something that is in front of them. */
export const contour = (d: string) => <Path d={d} fill={ink} fillRule="evenodd" />;

export const shade = (d: string) => <Path d={d} fill="#D8DCD9" fillOpacity={0.5} fillRule="evenodd" />;

export const tint = (d: string) => <Path d={d} fill="#5A8060" fillOpacity={0.07} />;

/** Makes a drawing of the kit's line style, at its one size, from its shapes, bottom first. */
export const createIllustration = (width: number, height: number, ...shapes: ReactElement[]) =>
  function Sketch() {
    return createElement(Svg, {width, height, viewBox: `0 0 ${width} ${height}`, fill: 'none'}, ...shapes);
  };
