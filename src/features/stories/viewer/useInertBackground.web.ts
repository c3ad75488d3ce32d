/*
 * Sets `inert` on whatever lies below a screen while that screen has focus, and on blur or unmount
 * lifts it and returns focus to the element that had it before.
 */
import {useFocusEffect} from '@react-navigation/native';
import {type RefObject, useCallback} from 'react';
import type {View} from 'react-native';

/** Finds everything drawn below an element: the previous siblings of it and of its ancestors. */
function findBelow(element: Element | null) {
  const below: HTMLElement[] = [];
  for (let layer = element; layer && layer !== document.body; layer = layer.parentElement) {
    for (let other = layer.previousElementSibling; other; other = other.previousElementSibling)
      if (other instanceof HTMLElement) below.push(other);
  }
  return below;
}

export function useInertBackground(screen: RefObject<View | null>) {
  useFocusEffect(
    useCallback(() => {
      const openedFrom = document.activeElement;
      // Elements that are already inert are left out, so the cleanup doesn't enable what something
      // else disabled.
      const below = findBelow(screen.current as unknown as Element | null).filter(({inert}) => !inert);
      below.forEach(element => {
        element.inert = true;
      });
      return () => {
        below.forEach(element => {
          element.inert = false;
        });
        // Must follow the loop above, since an inert element can't take focus.
        if (openedFrom instanceof HTMLElement) openedFrom.focus({preventScroll: true});
      };
    }, [screen]),
  );
}
