import {FlashList, type FlashListProps, type FlashListRef} from '@shopify/flash-list';
import type {Ref} from 'react';
import {type LayoutChangeEvent, StyleSheet, View, type ViewProps} from 'react-native';

/** Without types of rows: a `FlashList` that knows them may still draw rows that are gone, and fails. */
interface ListProps<Item> extends Omit<FlashListProps<Item>, 'CellRendererComponent' | 'getItemType'> {
  ref?: Ref<FlashListRef<Item>>;
}

/** A long list whose rows fill its width. There may suddenly be fewer of them: a search, a filter, something deleted. */
export const List = <Item,>(props: ListProps<Item>) => <FlashList {...props} CellRendererComponent={Row} />;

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
