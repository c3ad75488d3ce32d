import {useCallback, useRef} from 'react';
import {useWindowDimensions} from 'react-native';
import {useSharedValue} from 'react-native-reanimated';

/** Maximum distance from a page, in pages, to count as being on it. */
const TOLERANCE = 0.01;

/** A page becomes the current one as soon as it scrolls into view. */
export function getCurrentSlide(position: number, previousPosition: number) {
  const nearest = Math.round(position);
  if (Math.abs(position - nearest) < TOLERANCE) return nearest;
  return position > previousPosition ? Math.ceil(position) : Math.floor(position);
}

/** Tracks the current page of a horizontal list. Call `onOffsetChange` on each scroll event. */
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
