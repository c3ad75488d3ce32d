import {useLayoutEffect, useRef} from 'react';
import type {Text} from 'react-native';

import type {TextProps} from './Text';

/** Browsers shrink no text by themselves. */
function fit(element: HTMLElement) {
  element.style.fontSize = '';
  const {clientWidth, scrollWidth} = element;
  if (scrollWidth <= clientWidth) return;
  element.style.fontSize = `${(parseFloat(getComputedStyle(element).fontSize) * clientWidth) / scrollWidth}px`;
}

export function useFittedText(): TextProps {
  const ref = useRef<Text>(null);
  useLayoutEffect(() => {
    if (ref.current) fit(ref.current as unknown as HTMLElement);
  });
  return {ref, numberOfLines: 1};
}
