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
  /** Tag for crash reports. */
  module: string;
  emptyState: ReactNode;
}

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
  /** The search text. The list scrolls to the top when it changes. */
  query?: string;
  renderItem: ListRenderItem<Food>;
  pages: ReturnType<typeof usePages>;
  /** Called when the user scrolls. */
  collapseSheet: () => void;
}

/** Lets the last rows scroll clear of the sheet. */
const ROWS_PADDING = 250;

/** Don't keep the scroll position: new foods at the top must be visible. */
const SCROLL_POSITION_OPTIONS = {disabled: true};

function Foods<Food extends {id: string}>({foods, query, pages, collapseSheet, ...list}: FoodsProps<Food>) {
  const navigation = useNavigation();
  // Scrolling to the top and reusing the rows is faster than mounting a new list.
  const scroller = useRef<FlashListRef<Food>>(null);
  useLayoutEffect(() => scroller.current?.scrollToOffset({offset: 0, animated: false}), [query]);
  return (
    <List
      {...list}
      ref={scroller}
      data={foods}
      keyExtractor={({id}) => id}
      maintainVisibleContentPosition={SCROLL_POSITION_OPTIONS}
      onEndReachedThreshold={0.3}
      // A list without height reports its end immediately.
      onEndReached={() => navigation.isFocused() && pages.loadMore()}
      keyboardShouldPersistTaps="handled"
      // Browsers send no drag events, and "on-drag" would also close the keyboard when jumping to the top.
      onScroll={({nativeEvent}) => {
        if (nativeEvent.contentOffset.y <= 0) return;
        Keyboard.dismiss();
        collapseSheet();
      }}
      contentContainerStyle={{paddingBottom: ROWS_PADDING}}
      ListFooterComponent={pages.isLoadingMore ? FoodSelectorLoadingState : <NextPageRow {...pages} />}
    />
  );
}
