import {transparentize} from 'color2k';

/** The colours of a gradient that darkens a video, by their opacity. */
export const getGradientColors = (...opacities: [number, number, ...number[]]) =>
  opacities.map(opacity => transparentize('black', 1 - opacity)) as [string, string, ...string[]];
