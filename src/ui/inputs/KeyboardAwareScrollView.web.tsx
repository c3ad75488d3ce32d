import {type Ref, useEffect} from 'react';
import type {ScrollView, ScrollViewProps} from 'react-native';
import type {KeyboardAwareScrollViewRef} from 'react-native-keyboard-controller';
import Animated from 'react-native-reanimated';

import {FADE_HEIGHT} from './softInputAvoidance';
import {useCombinedRefs} from './useCombinedRefs';

/** By then the browser has scrolled, and the page fits a window of a new size. */
const SETTLED_IN_MS = 100;

interface Props extends ScrollViewProps {
  ref?: Ref<KeyboardAwareScrollViewRef>;
}

/**
 * A browser brings the focused field into its window, but not from under what lies at the bottom of it. The field keeps the focus
 * whatever `keyboardDismissMode` says: to a browser every scroll is a drag, also the one that brings the field into sight.
 */
export function KeyboardAwareScrollView({ref, ...props}: Props) {
  const view = useCombinedRefs(ref as Ref<ScrollView>);
  useEffect(() => {
    const page = view.current?.getScrollableNode() as HTMLElement | undefined;
    if (!page) return;
    let wait: ReturnType<typeof setTimeout> | undefined;
    const follow = () => {
      clearTimeout(wait);
      wait = setTimeout(() => revealField(page), SETTLED_IN_MS);
    };
    page.addEventListener('focusin', follow);
    // A keyboard that opens or closes.
    window.addEventListener('resize', follow);
    return () => {
      clearTimeout(wait);
      page.removeEventListener('focusin', follow);
      window.removeEventListener('resize', follow);
    };
  }, [view]);
  return (
    <Animated.ScrollView
      ref={view as Ref<never>}
      keyboardShouldPersistTaps="handled"
      {...props}
      keyboardDismissMode="none"
    />
  );
}

function revealField(page: HTMLElement) {
  // A pressed button must not move from under the mouse: only what takes the keyboard counts.
  const field = document.activeElement;
  if (!field?.matches(':focus-visible') || !page.contains(field)) return;
  const {top, bottom, left} = field.getBoundingClientRect();
  const room = page.getBoundingClientRect();
  const end = Math.min(bottom + FADE_HEIGHT, room.bottom) - 1;
  const atEnd = document.elementsFromPoint(left + 1, end);
  const over = atEnd.slice(
    0,
    atEnd.findIndex(element => page.contains(element)),
  );
  const lowest = Math.min(room.bottom, ...over.map(element => element.getBoundingClientRect().top));
  const hidden = Math.min(bottom + FADE_HEIGHT - lowest, top - room.top);
  if (hidden > 0) page.scrollTop += hidden;
}
