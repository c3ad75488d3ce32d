import {createElement, type ReactElement} from 'react';
import {Path, Svg} from 'react-native-svg';

const strokeColor = '#1E2F2F';

export const line = (d: string, strokeWidth = 1.2) => (
  <Path d={d} stroke={strokeColor} strokeWidth={strokeWidth} strokeLinecap="round" strokeLinejoin="round" />
);

/** A line drawn as a filled shape, for lines partly hidden by other shapes. */
export const contour = (d: string) => <Path d={d} fill={strokeColor} fillRule="evenodd" />;

export const shade = (d: string) => <Path d={d} fill="#D8DCD9" fillOpacity={0.5} fillRule="evenodd" />;

export const tint = (d: string) => <Path d={d} fill="#5A8060" fillOpacity={0.07} />;

/** Creates an illustration of fixed size. Shapes are ordered from back to front. */
export const createIllustration = (width: number, height: number, ...shapes: ReactElement[]) =>
  function Sketch() {
    return createElement(Svg, {width, height, viewBox: `0 0 ${width} ${height}`, fill: 'none'}, ...shapes);
  };
