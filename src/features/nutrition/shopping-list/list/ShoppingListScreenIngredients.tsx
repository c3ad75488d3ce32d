import {useState} from 'react';

import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Alert, Icon, ScrollView, Separator, Text, YStack} from '@/ui';

import type {ShoppingListItem} from '../shoppingListItems';
import type {CheckedItems, ToggledItem} from '../shoppingListReducer';
import {ShoppingListFreeFormItemButton} from './ShoppingListFreeFormItemButton';
import {ShoppingListScreenIngredientsItem} from './ShoppingListScreenIngredientsItem';
import {getShoppingRows} from './shoppingRows';
import {getSpiceAlertStatus, onAlertClose} from './spiceAlert';

interface ShoppingListScreenIngredientsProps {
  items: readonly ShoppingListItem[];
  checkedItems: CheckedItems;
  toggleItem: (item: ToggledItem) => void;
}

/** What to buy, shelf by shelf, and below it what is in the basket. */
export function ShoppingListScreenIngredients({items, checkedItems, toggleItem}: ShoppingListScreenIngredientsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'shopping'});
  const {groups, ticked} = getShoppingRows(items, checkedItems);
  if (items.length === 0) return null;
  return (
    <ScrollView f={1} contentContainerStyle={{padding: '$16', gap: '$16'}}>
      {items.some(({type}) => type === 'ingredient') && <SpicesReminder />}
      <ShoppingListFreeFormItemButton />
      {groups.map(group => (
        <YStack key={group.order}>
          <Text variant="subtitle2Bold" color="$textSecondary" accessibilityRole="header">
            {group.name || t('list_ingredients_freeform_type')}
          </Text>
          {group.items.map(item => (
            <ShoppingListScreenIngredientsItem key={item.id} ingredient={item} selected={false} onPress={toggleItem} />
          ))}
        </YStack>
      ))}
      {groups.length > 0 && ticked.length > 0 && <Separator />}
      <YStack>
        {ticked.map(item => (
          <ShoppingListScreenIngredientsItem key={item.id} ingredient={item} selected onPress={toggleItem} />
        ))}
      </YStack>
    </ScrollView>
  );
}

function SpicesReminder() {
  const {t} = useMobileTranslation();
  const {profileId} = useProfile();
  const [isShown, setIsShown] = useState(() => getSpiceAlertStatus(profileId));
  if (!isShown) return null;
  const close = () => {
    setIsShown(false);
    onAlertClose(profileId);
  };
  return (
    <Alert
      text={t('shopping.list_spices')}
      action={{label: <Icon name="CloseIcon" size="$20" aria-label={t('common.close')} />, onPress: close}}
    />
  );
}
