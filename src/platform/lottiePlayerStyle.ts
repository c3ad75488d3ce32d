import type {ViewStyle} from 'react-native';

/** Adds the animation's own proportions where the style leaves one side open. */
export function lottiePlayerStyle(source: object, style: ViewStyle = {}): ViewStyle {
  const {w, h} = source as {w: number; h: number};
  const isOneSideOpen = (style.width === undefined) !== (style.height === undefined);
  return isOneSideOpen ? {aspectRatio: w / h, ...style} : style;
}
