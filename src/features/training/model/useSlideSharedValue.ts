import {useCallback, useRef} from 'react';
import {useWindowDimensions} from 'react-native';
import {useSharedValue} from 'react-native-reanimated';

/** How close to a page, in pages, counts as standing on it. */
const TOLERANCE = 0.01;

/** The page that comes into view counts from the moment at which it shows. */
export function getCurrentSlide(position: number, previousPosition: number) {
  const nearest = Math.round(position);
  if (Math.abs(position - nearest) < TOLERANCE) return nearest;
  return position > previousPosition ? Math.ceil(position) : Math.floor(position);
}

/** Which page a horizontal list shows. Hand `onOffsetChange` its offset on each scroll event. */
export function useSlideSharedValue(initial = 0) {
  const {width} = useWindowDimensions();
  const currentSlide = useSharedValue(initial);
  const previousPosition = useRef(initial);
  const onOffsetChange = useCallback(
    (offset: number) => {
      const position = offset / width;
      currentSlide.set(getCurrentSlide(position, previousPosition.current));
      previousPosition.current = position;
    },
    [width, currentSlide],
  );
  return {currentSlide, onOffsetChange};
}
