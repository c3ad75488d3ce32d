import type {ViewStyle} from 'react-native';

/** Adds the animation's aspect ratio if the style sets only the width or only the height. */
export function lottiePlayerStyle(source: object, style: ViewStyle = {}): ViewStyle {
  const {w, h} = source as {w: number; h: number};
  const hasOneDimension = (style.width === undefined) !== (style.height === undefined);
  return hasOneDimension ? {aspectRatio: w / h, ...style} : style;
}
