/*
 * Shows a bin button while the list has items. Pressing it only asks for confirmation; the event
 * and the removal both wait for `clear`, which runs when the user confirms.
 */
import {useContext} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {IconButton} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {ShoppingListContext} from '../ShoppingListContext';

/** Clears the list after a confirmation. */
export function ShoppingListHeaderRight() {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {showConfirmationDialog} = useConfirmationDialog();
  const {isHydrated, items, removeShoppingList} = useContext(ShoppingListContext);
  // `items` includes the checked ones, so the button stays when everything has been ticked off.
  // The hooks have to stay above this return, because React needs them to run in each render.
  if (!isHydrated || items.length === 0) return null;

  const clear = () => {
    trackEvent({feature: 'MealPlan', action: 'ClearShoppingList', pageOrScreen: 'MealPlanScreen'});
    removeShoppingList();
  };
  const confirmClear = () =>
    showConfirmationDialog({
      headerText: t('shopping.delete_list_confirm_title'),
      bodyText: t('shopping.delete_list_confirm_body'),
      confirmButtonText: t('common.delete'),
      confirmButtonProps: {colorScheme: 'red'},
      onConfirm: clear,
    });
  return (
    <IconButton
      icon="TrashIcon"
      mr="$8"
      onPress={confirmClear}
      {...getAccessibilityProps('button', 'delete shopping list')}
    />
  );
}
