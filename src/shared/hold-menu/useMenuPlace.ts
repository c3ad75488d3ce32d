import {type RefObject, useRef, useState} from 'react';
import {type LayoutChangeEvent, useWindowDimensions, type View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import type {HoldMenuItem} from './MenuRow';
import {type Box, getMenuHeight, layOutMenu} from './placement';

/** As it is seen: a conversation's list stands on its head, which a browser's `measure` overlooks. */
const measure = (view: View) =>
  new Promise<Box>(resolve => view.measureInWindow((x, y, width, height) => resolve({x, y, width, height})));

interface MenuPlaceOptions {
  /** The entry in its list. */
  place: RefObject<View | null>;
  items: readonly HoldMenuItem[];
  hasReactions: boolean;
  isAbove: boolean;
  isFixed: boolean;
}

/** Measures the entry, the screen and the rows, and tells where everything comes to rest. */
export function useMenuPlace({place, items, ...options}: MenuPlaceOptions) {
  const {fontScale} = useWindowDimensions();
  const {top, bottom} = useSafeAreaInsets();
  const layer = useRef<View>(null);
  const [boxes, setBoxes] = useState<{item: Box; screen: Box}>();
  const [rowWidth, setRowWidth] = useState(0);

  // Also when the window changes: the entry has moved too.
  const findPlaces = async () => {
    if (!place.current || !layer.current) return;
    const [item, screen] = await Promise.all([measure(place.current), measure(layer.current)]);
    setBoxes({item: {...item, x: item.x - screen.x, y: item.y - screen.y}, screen});
  };
  const menuHeight = getMenuHeight(items.length, items.filter(item => item.withSeparator).length, fontScale);
  return {
    /** For the layer over the screen. */
    layer: {ref: layer, onLayout: () => void findPlaces()},
    /** For the menu, which is as wide as its longest row until it has its place. */
    onMenuLayout: ({nativeEvent}: LayoutChangeEvent) => {
      if (!boxes) setRowWidth(Math.ceil(nativeEvent.layout.width));
    },
    layout: boxes && {
      item: boxes.item,
      ...layOutMenu({
        item: boxes.item,
        screen: {...boxes.screen, top, bottom},
        menu: {width: rowWidth, height: menuHeight},
        ...options,
      }),
    },
  };
}
