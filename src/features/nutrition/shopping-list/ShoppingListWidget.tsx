/*
 * Shows a card that opens the shopping list and tells how many rows are still open.
 */
import {useNavigation} from '@react-navigation/native';
import {useContext} from 'react';

import {useMobileTranslation} from '@/i18n';
import {CardListItem, Circle, Icon} from '@/ui';

import {getShoppingRows} from './list/shoppingRows';
import {ShoppingListContext} from './ShoppingListContext';

export function ShoppingListWidget() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'shopping'});
  const {items, state} = useContext(ShoppingListContext);
  // Only `groups` is used, so checked rows don't count. The subtitle counts rows and not amounts:
  // groups with 3 and 2 rows give 5, however much of each ingredient is needed.
  const {groups} = getShoppingRows(items, state.checkedItems);
  return (
    <CardListItem
      fullWidth={false}
      size="fit"
      mx="$16"
      startComponent={
        <Circle size={42} bg="$surfaceTertiary">
          <Icon name="ShoppingListIcon" color="$textPrimary" />
        </Circle>
      }
      title={t('label')}
      subtitle={t('items', {count: groups.flatMap(group => group.items).length})}
      endComponent={<CardListItem.Icon name="ChevronRightIcon" />}
      onPress={() => navigation.navigate('ShoppingListScreen')}
    />
  );
}
