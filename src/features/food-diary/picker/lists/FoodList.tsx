import {useNavigation} from '@react-navigation/native';
import type {FlashListRef, ListRenderItem} from '@shopify/flash-list';
import {type ReactNode, useLayoutEffect, useRef} from 'react';
import {Keyboard} from 'react-native';

import {ErrorScreen} from '@/shared/errors';
import {NextPageRow, type usePages} from '@/shared/screen';
import {List} from '@/ui/layout/List';

import {FoodSelectorLoadingState} from './FoodSelectorLoadingState';

interface FoodListProps<Food> extends FoodsProps<Food> {
  isLoading: boolean;
  error: Error | undefined;
  refetch: () => Promise<unknown>;
  /** Who reports the error. */
  module: string;
  emptyState: ReactNode;
}

/** The foods that a tab has found, or why there are none. */
export function FoodList<Food extends {id: string}>({
  isLoading,
  error,
  refetch,
  module,
  emptyState,
  ...list
}: FoodListProps<Food>) {
  if (list.foods.length > 0) return <Foods {...list} />;
  if (isLoading) return <FoodSelectorLoadingState />;
  if (!error) return emptyState;
  return (
    <ErrorScreen
      variant="meal"
      error={error}
      module={module}
      showGoBackButton={false}
      onPressRetry={() => void refetch().catch(() => undefined)}
    />
  );
}

interface FoodsProps<Food> {
  foods: readonly Food[];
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

function Foods<Food extends {id: string}>({foods, query, pages, collapseSheet, ...list}: FoodsProps<Food>) {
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
