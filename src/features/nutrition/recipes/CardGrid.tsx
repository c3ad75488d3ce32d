import type {ListRenderItemInfo} from '@shopify/flash-list';
import {type ReactNode, useCallback, useMemo} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {Stack, XStack} from '@/ui';
import {List} from '@/ui/layout/List';

interface CardGridProps<Item> {
  items: readonly Item[];
  /** Must be stable. The card should fill the available width. */
  renderCard: (item: Item) => ReactNode;
}

/** Two cards per row. A single last card keeps its half of the row. */
export function CardGrid<Item>({items, renderCard}: CardGridProps<Item>) {
  const {bottom} = useSafeAreaInsets();
  const rows = useMemo(
    () => Array.from({length: Math.ceil(items.length / 2)}, (_, row) => items.slice(2 * row, 2 * row + 2)),
    [items],
  );
  const renderRow = useCallback(
    ({item: [left, right]}: ListRenderItemInfo<readonly Item[]>) => (
      <XStack gap="$16">
        {left !== undefined && renderCard(left)}
        {right === undefined ? <Stack f={1} /> : renderCard(right)}
      </XStack>
    ),
    [renderCard],
  );
  return (
    <List
      data={rows}
      // Items may occur twice, so their IDs can't be keys.
      keyExtractor={(_, row) => String(row)}
      renderItem={renderRow}
      ItemSeparatorComponent={Gap}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{padding: 16, paddingBottom: bottom + 24}}
    />
  );
}

const Gap = () => <Stack h={12} />;
