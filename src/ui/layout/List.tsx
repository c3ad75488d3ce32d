import {FlashList, type FlashListProps, type FlashListRef} from '@shopify/flash-list';
import {type Ref, useImperativeHandle, useRef} from 'react';
import {type LayoutChangeEvent, StyleSheet, View, type ViewProps} from 'react-native';

import {useConst} from '@/core/react/useConst';
import {IS_WEB} from '@/platform/target';

/** Without types of rows: a `FlashList` that knows them may still draw rows that are gone, and fails. */
interface ListProps<Item> extends Omit<FlashListProps<Item>, 'CellRendererComponent' | 'getItemType'> {
  ref?: Ref<FlashListRef<Item>>;
}

/** In a browser every scroll counts as a drag, also one that no finger made: the field that one writes in would lose the focus. */
const keepsFocus = IS_WEB && ({keyboardDismissMode: 'none'} as const);

/** Rows that are measured on the way would hold the list back. */
const TOP_REACHED_IN_MS = 1000;

/**
 * A long list whose rows fill its width. There may suddenly be fewer of them: a search, a filter, something deleted. What comes
 * in above moves nobody away from where they read, save at the top: there it is to be seen. A row draws its own hairline: the
 * library measures rows anew only for more than that, and would lay the next page's first row over a separator.
 */
export function List<Item>({ref, ...props}: ListProps<Item>) {
  const list = useRef<FlashListRef<Item>>(null);
  const goesToTopUntil = useRef(0);
  useImperativeHandle(ref, () => {
    const flashList = list.current!;
    const scrollToTop = () => {
      goesToTopUntil.current = Date.now() + TOP_REACHED_IN_MS;
      flashList.scrollToTop({animated: true});
    };
    return Object.create(flashList, {scrollToTop: {value: scrollToTop}}) as typeof flashList;
  });
  const place = useConst(() => ({
    get disabled() {
      return Date.now() < goesToTopUntil.current || !list.current?.getAbsoluteLastScrollOffset();
    },
  }));
  return (
    <FlashList
      maintainVisibleContentPosition={place}
      {...props}
      {...keepsFocus}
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
      // A row's size may come after the row has gone, and the library looks for its place then.
    }
  };
  return <View {...props} style={[style, styles.row]} onLayout={reportSize} />;
}

// In a browser the list has no width while another screen covers it, and would keep its rows at that.
const styles = StyleSheet.create({row: {width: '100%'}});
