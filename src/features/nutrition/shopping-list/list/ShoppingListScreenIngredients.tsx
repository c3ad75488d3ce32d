/*
 * Lays out the ingredients and own items as rows that can be ticked off, with the form for new
 * items above them. `getShoppingRows` splits the items into open groups and checked rows in each
 * render, so nothing about the split is stored here. A tap on a row goes to `toggleItem`, and the
 * row moves once the new `checkedItems` arrive. The spice reminder is separate and remembers in
 * the key-value store how often each profile has closed it.
 */
import {useState} from 'react';

import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Alert, Icon, ScrollView, Separator, Text, YStack} from '@/ui';

import type {ShoppingListItem} from '../shoppingListItems';
import type {CheckedItems, ToggledItem} from '../shoppingListReducer';
import {ShoppingListFreeFormItemButton} from './ShoppingListFreeFormItemButton';
import {ShoppingListScreenIngredientsItem} from './ShoppingListScreenIngredientsItem';
import {getShoppingRows} from './shoppingRows';

/**
 * `items` and `checkedItems` have to come from the same state, since the rows are worked out from
 * both.
 */
interface ShoppingListScreenIngredientsProps {
  items: readonly ShoppingListItem[];
  checkedItems: CheckedItems;
  toggleItem: (item: ToggledItem) => void;
}

/** Lists open items by category, then the checked ones. */
export function ShoppingListScreenIngredients({items, checkedItems, toggleItem}: ShoppingListScreenIngredientsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'shopping'});
  const {groups, checked} = getShoppingRows(items, checkedItems);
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
      {groups.length > 0 && checked.length > 0 && <Separator />}
      <YStack>
        {checked.map(item => (
          <ShoppingListScreenIngredientsItem key={item.id} ingredient={item} selected onPress={toggleItem} />
        ))}
      </YStack>
    </ScrollView>
  );
}

function SpicesReminder() {
  const {t} = useMobileTranslation();
  const {profileId} = useProfile();
  // Passed as a function, so the store is read only when the reminder mounts. That is why closing
  // it also needs `setIsVisible`, and why it can only return after a new mount.
  const [isVisible, setIsVisible] = useState(() => getSpiceAlertStatus(profileId));
  if (!isVisible) return null;
  const close = () => {
    setIsVisible(false);
    onAlertClose(profileId);
  };
  return (
    <Alert
      text={t('shopping.list_spices')}
      action={{label: <Icon name="CloseIcon" size="$20" aria-label={t('common.close')} />, onPress: close}}
    />
  );
}

/**
 * Holds nothing before the first closing, 'true' after the first and 'false' after the second.
 * Only 'false' keeps the reminder hidden.
 */
const getKey = (profileId: string) => `SHOPPING_LIST_ALERT_${profileId}`;

/** The reminder says that spices aren't on the list. */
const getSpiceAlertStatus = (profileId: string) => keyValueStore.get(getKey(profileId)) !== 'false';

/** The reminder returns on the next visit after it was closed once, but not after the second time. */
function onAlertClose(profileId: string) {
  // Has to be read before the new value is written. At the first closing nothing is stored, so
  // this is false and 'true' is saved. At the second, 'true' is found, so this is true and 'false'
  // is saved.
  const wasClosedBefore = keyValueStore.get(getKey(profileId)) !== null;
  keyValueStore.set(getKey(profileId), String(!wasClosedBefore));
}
