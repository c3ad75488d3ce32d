import {useNavigation} from '@react-navigation/native';
import type {FlashListRef, ListRenderItem} from '@shopify/flash-list';
import {useLayoutEffect, useRef} from 'react';
import {Keyboard} from 'react-native';

import {NextPageRow, type usePages} from '@/shared/screen';
import {List} from '@/ui/layout/List';

import {FoodSelectorLoadingState} from './FoodSelectorLoadingState';

interface FoodListProps<Food> {
  foods: Food[];
  /** What the foods were found by. The list begins at its top again when that changes. */
  query?: string;
  renderItem: ListRenderItem<Food>;
  pages: ReturnType<typeof usePages>;
  /** Makes room for the list. */
  collapseSheet: () => void;
}

/** The last rows can be scrolled clear of the sheet. */
const BELOW_ROWS = 250;

/** A new food at the top is meant to be seen. */
const POSITION = {disabled: true};

export function FoodList<Food extends {id: string}>({
  foods,
  query,
  pages,
  collapseSheet,
  ...list
}: FoodListProps<Food>) {
  const navigation = useNavigation();
  // The rows themselves are used again for what is found next: that is faster than a new list.
  const scroller = useRef<FlashListRef<Food>>(null);
  useLayoutEffect(() => scroller.current?.scrollToOffset({offset: 0, animated: false}), [query]);
  return (
    <List
      {...list}
      ref={scroller}
      data={foods}
      keyExtractor={({id}) => id}
      maintainVisibleContentPosition={POSITION}
      onEndReachedThreshold={0.3}
      // A list without a height believes to be at its end.
      onEndReached={() => navigation.isFocused() && pages.loadMore()}
      keyboardShouldPersistTaps="handled"
      // Browsers tell of no drag, and "on-drag" would take the keyboard away at the jump to the top too.
      onScroll={({nativeEvent}) => {
        if (nativeEvent.contentOffset.y <= 0) return;
        Keyboard.dismiss();
        collapseSheet();
      }}
      contentContainerStyle={{paddingBottom: BELOW_ROWS}}
      ListFooterComponent={pages.isLoadingMore ? FoodSelectorLoadingState : <NextPageRow {...pages} />}
    />
  );
}
