import {transparentize} from 'color2k';

/** Shades of black for a gradient over a video. */
export const getGradientColors = (...opacities: [number, number, ...number[]]) =>
  opacities.map(opacity => transparentize('black', 1 - opacity)) as [string, string, ...string[]];
