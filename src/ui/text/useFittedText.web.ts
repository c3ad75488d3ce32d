import {useLayoutEffect, useRef} from 'react';
import type {Text} from 'react-native';

import type {TextProps} from './Text';

/** Text width isn't exactly proportional to the font size, so one step may not be enough. */
const MAX_STEPS = 3;

/** Browsers don't support `adjustsFontSizeToFit`. */
function fit(element: HTMLElement) {
  element.style.fontSize = '';
  for (let step = 0; step < MAX_STEPS && element.scrollWidth > element.clientWidth; step++) {
    const size = parseFloat(getComputedStyle(element).fontSize);
    element.style.fontSize = `${(size * element.clientWidth) / element.scrollWidth}px`;
  }
}

export function useFittedText(): TextProps {
  const ref = useRef<Text>(null);
  useLayoutEffect(() => {
    if (ref.current) fit(ref.current as unknown as HTMLElement);
  });
  return {ref, numberOfLines: 1};
}
