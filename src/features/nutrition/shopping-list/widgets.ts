/*
 * Loads the shopping list widget on demand, with a set height.
 */
import {lazyWidget} from '@/shared/widgets';

export const ShoppingListWidget = lazyWidget(async () => (await import('./ShoppingListWidget')).ShoppingListWidget, {
  height: 74,
});
