import {FlashList, type FlashListProps, type FlashListRef} from '@shopify/flash-list';
import {type Ref, useImperativeHandle, useRef} from 'react';
import {type LayoutChangeEvent, StyleSheet, View, type ViewProps} from 'react-native';

import {useConst} from '@/core/react/useConst';
import {IS_WEB} from '@/platform/target';

/** `getItemType` is excluded: with it, `FlashList` may render removed rows and crash. */
interface ListProps<Item> extends Omit<FlashListProps<Item>, 'CellRendererComponent' | 'getItemType'> {
  ref?: Ref<FlashListRef<Item>>;
}

/** React Native Web treats every scroll as a drag, so the focused field would lose the focus. */
const keyboardProps = IS_WEB && ({keyboardDismissMode: 'none'} as const);

/** Keeping the position while rows are measured would interrupt the scroll to the top. */
const SCROLL_TO_TOP_MS = 1000;

/**
 * A virtualized list that keeps its scroll position when rows are added above, except at the top, where new rows should
 * appear. Rows draw their own dividers: `FlashList` doesn't measure rows again for a separator, so the next row would
 * cover it.
 */
export function List<Item>({ref, ...props}: ListProps<Item>) {
  const list = useRef<FlashListRef<Item>>(null);
  const scrollsToTopUntil = useRef(0);
  useImperativeHandle(ref, () => {
    const flashList = list.current!;
    const scrollToTop = () => {
      scrollsToTopUntil.current = Date.now() + SCROLL_TO_TOP_MS;
      flashList.scrollToTop({animated: true});
    };
    return Object.create(flashList, {scrollToTop: {value: scrollToTop}}) as typeof flashList;
  });
  const positionOptions = useConst(() => ({
    get disabled() {
      return Date.now() < scrollsToTopUntil.current || !list.current?.getAbsoluteLastScrollOffset();
    },
  }));
  return (
    <FlashList
      maintainVisibleContentPosition={positionOptions}
      {...props}
      {...keyboardProps}
      ref={list}
      CellRendererComponent={Row}
    />
  );
}

function Row({style, onLayout, ...props}: ViewProps) {
  const reportSize = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch {
      // `FlashList` throws if a row is measured after it was removed.
    }
  };
  return <View {...props} style={[style, styles.row]} onLayout={reportSize} />;
}

// In browsers, the list has no width while another screen covers it, and rows would keep that width.
const styles = StyleSheet.create({row: {width: '100%'}});
