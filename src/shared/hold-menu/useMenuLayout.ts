import {type RefObject, useRef, useState} from 'react';
import {type LayoutChangeEvent, useWindowDimensions, type View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {type Box, getMenuHeight, getMenuLayout} from './getMenuLayout';
import type {HoldMenuItem} from './MenuRow';

/** Unlike `measure`, `measureInWindow` also works in browsers for inverted lists, such as chats. */
const measure = (view: View) =>
  new Promise<Box>(resolve => view.measureInWindow((x, y, width, height) => resolve({x, y, width, height})));

interface MenuLayoutOptions {
  itemRef: RefObject<View | null>;
  items: readonly HoldMenuItem[];
  hasReactions: boolean;
  isAbove: boolean;
  isFixed: boolean;
}

/** Measures the item, the screen and the menu, and calculates the layout. */
export function useMenuLayout({itemRef, items, ...options}: MenuLayoutOptions) {
  const {fontScale} = useWindowDimensions();
  const {top, bottom} = useSafeAreaInsets();
  const layer = useRef<View>(null);
  const [boxes, setBoxes] = useState<{item: Box; screen: Box}>();
  const [rowWidth, setRowWidth] = useState(0);

  // Runs again when the window is resized, which moves the item.
  const measureBoxes = async () => {
    if (!itemRef.current || !layer.current) return;
    const [item, screen] = await Promise.all([measure(itemRef.current), measure(layer.current)]);
    setBoxes({item: {...item, x: item.x - screen.x, y: item.y - screen.y}, screen});
  };
  const menuHeight = getMenuHeight(items.length, items.filter(item => item.withSeparator).length, fontScale);
  return {
    /** Props of the full-screen layer. */
    layer: {ref: layer, onLayout: () => void measureBoxes()},
    /** Measures the menu before its layout is known, while it is as wide as its longest row. */
    onMenuLayout: ({nativeEvent}: LayoutChangeEvent) => {
      if (!boxes) setRowWidth(Math.ceil(nativeEvent.layout.width));
    },
    layout: boxes && {
      item: boxes.item,
      ...getMenuLayout({
        item: boxes.item,
        screen: {...boxes.screen, top, bottom},
        menu: {width: rowWidth, height: menuHeight},
        ...options,
      }),
    },
  };
}
